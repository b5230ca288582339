#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class GameId;

// Reports how the application starts, and which games the player enters.
class IApplicationAnalyticsController
{
public:
    virtual void SendDeepLinkEvaluationStart() = 0;
    // `source` names the service that answered.
    virtual void SendDeepLinkEvaluationSuccess(std::string source, std::string deeplinkUrl) = 0;
    virtual void SendDeepLinkEvaluationFail(std::string source, std::string error) = 0;
    virtual void SendRemoteConfigSetupStart() = 0;
    virtual void SendRemoteConfigSetupSuccessful() = 0;
    // `failureReason` is one of a few words, such as "timeout".
    virtual void SendRemoteConfigFailed(std::string failureReason, std::optional<std::string> additionalDetails) = 0;
    virtual void SendStartApplication(int sessionCount, int softCurrencyAmount, int chestsOpenedCount) = 0;
    // `count` says how often the player has entered this game, this time included.
    virtual void SendStartGame(const GameId& gameId, int count) = 0;
    virtual void SendRemoteConfigNoInternetConnection() = 0;

protected:
    ~IApplicationAnalyticsController() = default;
};
}

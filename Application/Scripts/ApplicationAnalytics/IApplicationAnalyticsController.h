#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class GameId;

class IApplicationAnalyticsController
{
public:
    virtual void SendDeepLinkEvaluationStart() = 0;
    virtual void SendDeepLinkEvaluationSuccess(std::string source, std::string deeplinkUrl) = 0;
    virtual void SendDeepLinkEvaluationFail(std::string source, std::string error) = 0;
    virtual void SendRemoteConfigSetupStart() = 0;
    virtual void SendRemoteConfigSetupSuccessful() = 0;
    virtual void SendRemoteConfigFailed(std::string failureReason, std::optional<std::string> additionalDetails) = 0;
    virtual void SendStartApplication(int sessionCount, int softCurrencyAmount, int chestsOpenedCount) = 0;
    virtual void SendStartGame(const GameId& gameId, int count) = 0;
    virtual void SendRemoteConfigNoInternetConnection() = 0;

protected:
    ~IApplicationAnalyticsController() = default;
};
}

/*
 * Declares the sender of the application's own analytics events. It keeps no state besides a
 * reference to the general analytics controller, so its methods can be called in any order.
 */
#pragma once

#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class ApplicationAnalyticsController final : public Service, public IApplicationAnalyticsController
{
public:
    explicit ApplicationAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendDeepLinkEvaluationStart() override;
    void SendDeepLinkEvaluationSuccess(std::string source, std::string deeplinkUrl) override;
    void SendDeepLinkEvaluationFail(std::string source, std::string error) override;
    void SendRemoteConfigSetupStart() override;
    void SendRemoteConfigSetupSuccessful() override;
    /* Also serves `SendRemoteConfigNoInternetConnection`, so a change to this event affects that
       report too. */
    void SendRemoteConfigFailed(std::string failureReason, std::optional<std::string> additionalDetails) override;
    void SendStartApplication(int sessionCount, int softCurrencyAmount, int chestsOpenedCount) override;
    void SendStartGame(const GameId& gameId, int count) override;
    void SendRemoteConfigNoInternetConnection() override;

private:
    /* Not owned; it must outlive this service. */
    IAnalyticsController& _analytics;
};
}

/*
 * Declares the service through which the boost pass code reports to analytics. Each call sends one
 * event and leaves no state behind, so the callers are responsible for the order of events and for
 * sending a close after each open.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/BreadCrumb.h"

#include <optional>

namespace Corvalenta::Application
{
class IAnalyticsController;
class IBoostPassStep;

// Reports what players do with the boost pass. Callers give passes and steps by index, from 0; the reports contain
// their numbers, from 1.
class BoostPassAnalyticsController final : public Service
{
public:
    using Crumb = Utils::BreadCrumb;

    // The analytics controller is kept by reference and has to outlive this service.
    explicit BoostPassAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    // `gameId` is empty if the points were not gained in a game.
    void SendPointsGained(int passIndex, int amount, const std::optional<GameId>& gameId, const Crumb& source);
    void SendStepComplete(int passIndex, const std::optional<GameId>& gameId, const Crumb& source,
                          const IBoostPassStep& completedStep);
    void SendPassUIOpen(int passIndex, const GameId& gameId, const Crumb& source, const IBoostPassStep& currentStep);
    void SendPassUIClose(int passIndex, const GameId& gameId, const Crumb& source, const IBoostPassStep& currentStep);
    // `isPremium` chooses between the step's two rewards: false reports the free one, true the
    // premium one.
    void SendClaimReward(int passIndex, const IBoostPassStep& step, bool isPremium, const Crumb& source,
                         int completedStepCount);

    void SendPurchasePopupOpen(int passIndex, const IBoostPassStep& step, const Crumb& source, int completedStepCount);
    // `isPurchasing` is true if the popup closes because the player goes on to buy.
    void SendPurchasePopupClose(int passIndex, const IBoostPassStep& step, const Crumb& source, int completedStepCount,
                                bool isPurchasing);
    void SendInfoPopupOpen(int passIndex, const IBoostPassStep& step, const Crumb& source, int completedStepCount);
    void SendInfoPopupClose(int passIndex, const IBoostPassStep& step, const Crumb& source, int completedStepCount);
    // `isPlus` matters only if `isUpgrade` is false.
    void SendPurchaseStart(int passIndex, bool isPlus, bool isUpgrade, const Crumb& source, int completedStepCount);
    void SendPurchaseSuccess(int passIndex, bool isPlus, bool isUpgrade, const Crumb& source, int completedStepCount);

    void SendNewPassPopupOpen(int passIndex);
    void SendNewPassPopupClose(int passIndex);
    void SendNewPassGenerated(int passIndex);
    void SendCompletePassConfirmationOpen(int passIndex);
    // `isLeaving` is the player's answer: true if the pass may end.
    void SendCompletePassConfirmationClose(int passIndex, bool isLeaving);
    void SendPassTutorialOverlayOpen(const Crumb& source);
    void SendPassTutorialOverlayClose(const Crumb& source);

private:
    IAnalyticsController& _analytics;
};
}

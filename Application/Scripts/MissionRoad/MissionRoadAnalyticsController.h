/*
 * Declares the reports for stars, the road's screen, claims, tier purchases and the change to a
 * new road. Callers supply what the road cannot tell, such as the source or the tier, and the
 * private helpers add the rest from the road itself. The class keeps no state of its own between
 * events.
 */
#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Engine/Services/Service.h"

#include <span>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class CurrentMissionRoad;
class GameId;
class IAnalyticsController;
class IMissionRoadStep;
struct AnalyticsParameter;

// Reports what happens on the road. Every event names the road that the player is on at that moment.
class MissionRoadAnalyticsController final : public Service
{
public:
    // Both arguments are kept as references and must outlive this object.
    MissionRoadAnalyticsController(IAnalyticsController& analytics, CurrentMissionRoad& road);

    void SendPointsGained(int amount, const GameId& gameId, const std::string& source);
    void SendStepComplete(const GameId& gameId, const std::string& source, const IMissionRoadStep& step);
    void SendRoadUIOpen(const GameId& gameId, const std::string& source, const IMissionRoadStep& currentStep);
    void SendRoadUIClose(const GameId& gameId, const std::string& source, const IMissionRoadStep& currentStep);

    void SendClaimReward(const IMissionRoadStep& step, MissionRoadTier tier);
    // The count is the caller's, because it can include rewards that the claim itself leaves out.
    void SendClaimAll(int pendingRewardsCount);

    void SendTierPurchasePopupOpen(const IMissionRoadStep& step, MissionRoadTier tier);
    void SendTierPurchasePopupClose(const IMissionRoadStep& step, MissionRoadTier tier, bool isPurchasingTier);
    void SendTierPurchaseStart(MissionRoadTier tier, const std::string& source);
    void SendTierPurchaseSuccess(MissionRoadTier tier, const std::string& source);

    // The span is read only during the call, so a local list is enough.
    void SendCompleteRoadConfirmationOpen(std::span<const MissionRoadTier> lockedTiers);
    void SendCompleteRoadConfirmationClose(std::span<const MissionRoadTier> lockedTiers, bool isLeaving);
    void SendNewRoadGenerated();
    void SendNewRoadPopupOpen();
    void SendNewRoadPopupClose();

private:
    // `name` is a string literal in every call, also in those that pass through SendRoadUI.
    void Send(const char* name, std::vector<AnalyticsParameter> parameters);
    void SendRoadUI(const char* name, const GameId& gameId, const std::string& source, const IMissionRoadStep& step);
    AnalyticsParameter CompletedSteps() const;

    IAnalyticsController& _analytics;
    CurrentMissionRoad& _road;
};
}

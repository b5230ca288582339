#pragma once

#include "Application/Scripts/MissionRoad/CurrentMissionRoad.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadPopups.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIHandle.h"

namespace Corvalenta::Application
{
class IRewardsController;
class IUIBlockerController;
class IUIController;
class MissionRoadAnalyticsController;

// Handles what the player does on the road's screen: claiming rewards, buying tiers and leaving. A claim that has begun
// continues after the screen has closed.
class MissionRoadClaims final : public Service,
                                public MissionRoadUIHandle::ICallbacks,
                                public MissionRoadPurchasePromptUIHandle::ICallbacks
{
public:
    // Shown in place of a price, because the tiers have no prices of their own.
    static constexpr const char* DefaultPriceString = "Buy";

    MissionRoadClaims(CurrentMissionRoad& road, MissionRoadAnalyticsController& analytics,
                      ISaveStateController& saveState, IRewardsController& rewards, IUIController& ui,
                      IUIBlockerController& uiBlocker, CancellationToken applicationToken);

    // Asks whether the player wants to leave a finished road that still has locked tiers. Any other road can be left
    // without a question.
    Task<StayOrLeave> AskToLeave(CancellationToken ct);

    void OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier) override;
    void OnClaimAllRewards() override;
    void OnMidTierUnlock() override;
    void OnHighTierUnlock() override;
    void OnTutorialOverlayRequested() override;
    Task<bool> OnTryClosePopup(CancellationToken ct) override;

    void OnMidTierPurchaseButton() override;
    void OnHighTierPurchaseButton() override;

private:
    std::vector<MissionRoadPlace> UnrequestedRewards() const;
    Task<> ClaimReward(MissionRoadPlace place, CancellationToken ct);
    Task<> ClaimAllRewards(CancellationToken ct);
    Task<> Claim(const IRewardConfig& reward, std::vector<MissionRoadPlace> places, CancellationToken ct);
    std::vector<const IRewardConfig*> LooksOf(MissionRoadTier tier) const;
    Task<> ShowPurchasePrompt(MissionRoadPlace place, CancellationToken ct);
    void PurchaseTier(MissionRoadTier tier, const std::string& source);

    CurrentMissionRoad& _road;
    MissionRoadAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    IRewardsController& _rewards;
    IUIController& _ui;
    IUIBlockerController& _uiBlocker;
    CancellationToken _applicationToken;

    // Rewards that are being claimed. The record marks them as claimed only when they have been loaded, and a second
    // tap must not claim them again in the meantime.
    std::vector<MissionRoadPlace> _beingClaimed;
    bool _isPrompting = false;
};
}

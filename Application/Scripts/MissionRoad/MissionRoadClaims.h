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

// What the player does on the road's screen: he claims rewards, buys tiers and leaves. A claim goes on when the screen
// has closed.
class MissionRoadClaims final : public Service,
                                public MissionRoadUIHandle::ICallbacks,
                                public MissionRoadPurchasePromptUIHandle::ICallbacks
{
public:
    // No tier has a price text of its own.
    static constexpr const char* DefaultPriceString = "Buy";

    MissionRoadClaims(CurrentMissionRoad& road, MissionRoadAnalyticsController& analytics,
                      ISaveStateController& saveState, IRewardsController& rewards, IUIController& ui,
                      IUIBlockerController& uiBlocker, CancellationToken applicationToken);

    // Only about a finished road of which something is still locked; any other can be left at once.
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

    // A reward is loaded before the record hears of its claim.
    std::vector<MissionRoadPlace> _beingClaimed;
    bool _isPrompting = false;
};
}

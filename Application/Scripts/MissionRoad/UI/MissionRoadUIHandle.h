/*
 * Carries what the road's screen needs from its opener, and takes the player's actions back
 * through callbacks. Counts, wallets and unlocked tiers are properties, so the open screen can
 * follow their changes. MissionRoadUIData holds all of this, and is also what the rows receive;
 * MissionRoadUIHandle moves it in and adds the screen's key and the way it was left.
 */
#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UniversalBottomMetaBar/TabExit.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IHighlightController;
class ITweenedIconsController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

struct MissionRoadUIData
{
    class ICallbacks
    {
    public:
        // Called for every press on an unclaimed reward, even if the reward is locked.
        virtual void OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier) = 0;
        virtual void OnClaimAllRewards() = 0;
        virtual void OnMidTierUnlock() = 0;
        virtual void OnHighTierUnlock() = 0;
        virtual void OnTutorialOverlayRequested() = 0;
        // Returns false if the player decides to stay.
        virtual Task<bool> OnTryClosePopup(CancellationToken ct) = 0;

    protected:
        // Not public, so nobody can delete the callbacks through this type; the screen does not
        // own them.
        ~ICallbacks() = default;
    };

    std::vector<std::shared_ptr<const IMissionRoadStep>> Road;
    // The screen takes this as a run from the start of the road: with 3, the steps with index 0 to
    // 2 are complete and the player is on index 3.
    ReadOnlyProperty<int> CompletedStepCount;
    ReadOnlyProperty<int> ClaimableRewardsCount;
    ReadOnlyProperty<bool> IsMidTierUnlocked;
    ReadOnlyProperty<bool> IsHighTierUnlocked;
    ReadOnlyProperty<int> PremiumCurrencyAmount;
    ReadOnlyProperty<int> BoostTokensAmount;
    // The references from here on, and Callbacks below, must outlive the handle.
    const IGameInfoProvider& GameInfoProvider;
    IHighlightController& HighlightController;
    ITweenedIconsController& TweenedIconsController;
    const TweenedIconsTargetKey& PremiumCurrencyTargetKey;
    const TweenedIconsSourceKey& PremiumCurrencySourceKey;
    const TweenedIconsTargetKey& BoostTokensTargetKey;
    const TweenedIconsSourceKey& BoostTokensSourceKey;
    std::string MidTierPriceText;
    std::string HighTierPriceText;
    // Whether the screen leads the player to a claimable reward: to any reward, or to one that unlocks a game.
    bool IsHighlightOfFirstRewardRequired = false;
    bool IsHighlightOfFirstGameUnlockRequired = false;
    ICallbacks& Callbacks;

    ReadOnlyProperty<bool> IsUnlocked(MissionRoadTier tier) const
    {
        // The low tier needs no unlocking, but gets a property too, so that callers can treat the
        // tiers alike. The result must be a copy, because a reference could point to this local.
        const ReadOnlyProperty<bool> always{true};
        return ByTier(tier, always, IsMidTierUnlocked, IsHighTierUnlocked);
    }
};

class MissionRoadUIHandle final : public UIHandle, public MissionRoadUIData
{
public:
    explicit MissionRoadUIHandle(MissionRoadUIData data) : MissionRoadUIData(std::move(data)) {}
    std::string_view AddressableKey() const override { return "Application/MissionRoad/MissionRoadUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Stays None while the screen is open. Closed means that the player left the road, and
    // OtherTab that another tab takes over.
    TabExit Exit = TabExit::None; // set by the screen
};
}

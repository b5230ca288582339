/*
 * Shows one step of a pass as a row and reports the clicks on it. `Setup` stores the step,
 * connects the buttons to the row's events, and has a single `refresh` redraw the row when the
 * points, the purchase tier or one of the claimed states change. The three `Show` methods work
 * everything out anew from the step and the values passed to them, so their order does not matter.
 * The row neither claims nor buys anything itself: that is up to the subscribers of its events.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassStepElementBehaviour.h"

#include "Application/Scripts/Rewards/RewardTile.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::Application
{
COMPONENT(BoostPassStepElementBehaviour, Component, _freeRewardDisplay, _freeLockedIcon, _freeUnlockedIcon,
          _freeClaimedIcon, _freeClaimButton, _freeRewardClaimHighlightArea, _premiumRewardDisplay, _premiumLockedIcon,
          _premiumUnlockedIcon, _premiumClaimedIcon, _premiumPlusIcon, _premiumClaimButton, _premiumPurchaseButton,
          _progressBar, _instantCompleteButton, _instantClaimCostText, _levelLabel, _unlockedLevelBg, _lockedLevelBg,
          _freeLockedButton, _premiumLockedButton)

Task<> BoostPassStepElementBehaviour::Setup(std::shared_ptr<const IBoostPassStep> step,
                                            ReadOnlyProperty<int> currentPoints,
                                            ReadOnlyProperty<BoostPassPurchaseTier> currentPurchaseTier,
                                            CancellationToken ct)
{
    // Has to come first, because the code below, the click handlers and `refresh` all read
    // `_step`.
    _step = std::move(step);
    const BoostPassRewardStepConfig& config = _step->Config();
    // The index counts from 0, so the step with index 0 is shown as level 1.
    _levelLabel->Set(_step->Index() + 1);
    _premiumPlusIcon->SetActive(config.IsPremiumPlus());
    ConnectButtons();

    // The properties are captured by copy, because the lambda is still called after this coroutine
    // has ended and its parameters are gone.
    const auto refresh = [this, currentPoints, currentPurchaseTier]
    {
        ShowProgress(currentPoints);
        ShowFreeReward(currentPoints);
        ShowPremiumReward(currentPoints, currentPurchaseTier);
    };
    currentPoints.Subscribe(this, refresh);
    currentPurchaseTier.OnChange(this, refresh);
    _step->IsFreeTierClaimed().OnChange(this, refresh);
    _step->IsPremiumTierClaimed().OnChange(this, refresh);

    constexpr const IGameInfoProvider* games = nullptr; // a pass unlocks no game
    co_await WhenAll(_freeRewardDisplay->Setup(&config.FreeTierReward(), games, ct),
                     _premiumRewardDisplay->Setup(&config.PremiumTierReward(), games, ct));
}

// Several buttons share one event: the free claim button and the claimed icon both raise
// `FreeButton`, and the premium claim and purchase buttons both raise `PremiumButton`. So a
// subscriber has to find out from the step what a click means, and `FreeButton` can also arrive
// for a reward that is already claimed.
void BoostPassStepElementBehaviour::ConnectButtons()
{
    _freeClaimButton->Clicked.Subscribe(this, [this] { FreeButton.Raise(); });
    _freeClaimedIcon->Clicked.Subscribe(this, [this] { FreeButton.Raise(); });
    _premiumClaimButton->Clicked.Subscribe(this, [this] { PremiumButton.Raise(); });
    _premiumPurchaseButton->Clicked.Subscribe(this, [this] { PremiumButton.Raise(); });
    _instantCompleteButton->Clicked.Subscribe(this, [this] { InstantCompleteButton.Raise(); });
    _freeLockedButton->Clicked.Subscribe(this, [this] { LockedButton.Raise("free"); });
    // The tier is looked up at the time of the click, and tells the subscriber which kind of lock
    // was touched.
    _premiumLockedButton->Clicked.Subscribe(
        this, [this] { LockedButton.Raise(_step->Config().IsPremiumPlus() ? "premium-plus" : "premium"); });
}

void BoostPassStepElementBehaviour::ShowProgress(int points)
{
    const bool isCompleted = _step->IsCompletedAt(points);
    _progressBar->SetFill(_step->GetProgressAt(points));
    _lockedLevelBg->SetActive(!isCompleted);
    _unlockedLevelBg->SetActive(isCompleted);
    _instantCompleteButton->GetNode().SetActive(_step->IsCurrentStepAt(points));
    // The cost is written even while the button is hidden, so the text is already right when this
    // step becomes the current one.
    _instantClaimCostText->Set(R"(<sprite name="PC">)" +
                               Utils::ToCompactNumber(_step->GetInstantCompleteCostAt(points)));
}

// Before completion the lock is shown, and after it the claim button until the reward is claimed.
// For a step that is completed but not claimed, the unlocked icon and the claim button are on, and
// the lock and the claimed icon are off.
void BoostPassStepElementBehaviour::ShowFreeReward(int points)
{
    const bool isCompleted = _step->IsCompletedAt(points);
    const bool isClaimed = _step->IsFreeTierClaimed();
    _freeLockedIcon->SetActive(!isCompleted);
    _freeLockedButton->GetNode().SetActive(!isCompleted);
    _freeUnlockedIcon->SetActive(isCompleted && !isClaimed);
    _freeClaimButton->GetNode().SetActive(isCompleted && !isClaimed);
    _freeClaimedIcon->GetNode().SetActive(isClaimed);
}

// The lock depends on completion alone, not on the purchase tier. A completed, unclaimed step
// shows exactly one of two buttons: purchase if the player's tier does not cover the reward,
// otherwise claim.
void BoostPassStepElementBehaviour::ShowPremiumReward(int points, BoostPassPurchaseTier tier)
{
    const bool isCompleted = _step->IsCompletedAt(points);
    const bool isClaimed = _step->IsPremiumTierClaimed();
    const bool isWaiting = isCompleted && !isClaimed;
    const bool needsPurchase = _step->IsPurchaseRequired(tier);
    _premiumLockedIcon->SetActive(!isCompleted);
    _premiumLockedButton->GetNode().SetActive(!isCompleted);
    _premiumUnlockedIcon->SetActive(isWaiting);
    _premiumClaimButton->GetNode().SetActive(isWaiting && !needsPurchase);
    _premiumPurchaseButton->GetNode().SetActive(isWaiting && needsPurchase);
    _premiumClaimedIcon->SetActive(isClaimed);
}
}

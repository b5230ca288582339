/*
 * Runs the road's screen from setup to exit. Init connects buttons and counters, and LoadAssets
 * builds the rows, picks a reward to highlight and places the shadow over the locked steps. Idle
 * then leads the player to that reward, if there is one, and waits for _shouldClose. Both ways
 * out, leaving the road and changing the tab, write the handle's Exit before they set
 * _shouldClose, because that ends Idle.
 */
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIRoot.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadUITierHeader.h"
#include "Application/Scripts/UI/Utils/WalletDisplay.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>
#include <functional>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
constexpr double ClaimAllSeconds = 0.3;
constexpr double ScrollSeconds = 0.3;
// How far the shadow over the locked steps reaches below the last of them, where the screen has some empty room.
constexpr float OverlayOverhang = 1000;
}

COMPONENT(MissionRoadUIRoot, UIRoot, _closeButton, _infoButton, _claimAllButton, _claimAllContainer,
          _premiumCurrencyDisplay, _boostTokensDisplay, _midTierHeader, _highTierHeader, _nextLevelIndicatorText,
          _stepElementTemplate, _stepElements, _stepElementContainer, _lockedElementsOverlay, _scrollRect,
          _toasterNotificationAnimator)

void MissionRoadUIRoot::Init()
{
    const MissionRoadUIHandle& road = Handle();
    _midTierHeader->UnlockRequested().Subscribe(this, [this] { Handle().Callbacks.OnMidTierUnlock(); });
    _highTierHeader->UnlockRequested().Subscribe(this, [this] { Handle().Callbacks.OnHighTierUnlock(); });
    _claimAllButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnClaimAllRewards(); });
    // Runs detached from the click, under a token that ends with the screen.
    _closeButton->Clicked.Subscribe(this, [this] { TryCloseMissionRoad(DestructionToken()).Forget(); });
    _infoButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnTutorialOverlayRequested(); });

    _premiumCurrencyDisplay->Setup(road.PremiumCurrencyAmount, road.TweenedIconsController,
                                   road.PremiumCurrencyTargetKey, road.PremiumCurrencySourceKey);
    _boostTokensDisplay->Setup(road.BoostTokensAmount, road.TweenedIconsController, road.BoostTokensTargetKey,
                               road.BoostTokensSourceKey);
    _midTierHeader->Setup(road.IsMidTierUnlocked, road.MidTierPriceText);
    _highTierHeader->Setup(road.IsHighTierUnlocked, road.HighTierPriceText);

    // Must come before the subscription, which may report the current count at once and start the
    // tween from this scale.
    _claimAllContainer->SetLocalScale(0);
    road.ClaimableRewardsCount.Subscribe(this, &MissionRoadUIRoot::ShowClaimAllButton);
}

Task<> MissionRoadUIRoot::LoadAssets(CancellationToken ct)
{
    if (_stepElements.empty())
    {
        LogError("MissionRoadUIRoot: No step elements found. At least one goal element is required to build the road.");
    }
    else
    {
        co_await BuildRoad(ct);
    }
    // Subscribed only after the rows exist, because the overlay is measured by the first row.
    Handle().CompletedStepCount.Subscribe(this, &MissionRoadUIRoot::PlaceLockedOverlay);
}

Task<> MissionRoadUIRoot::BuildRoad(CancellationToken ct)
{
    const auto& steps = Handle().Road;
    // Rows that the screen already has are used first. With 3 of them and 10 steps, the template
    // supplies 7 more.
    while (_stepElements.size() < steps.size())
    {
        _stepElements.emplace_back(_stepElementTemplate.Instantiate(*_stepElementContainer));
    }
    std::vector<Task<>> setups;
    for (const auto& step : steps | std::views::reverse)
    {
        // One setup is added per step, so their number is the index of the next free row: the last
        // step takes row 0, the one before it row 1.
        MissionRoadUIStepElement& element = *_stepElements[setups.size()];
        element.GetNode().SetActive(true);
        // Puts the rows in the order of this loop, wherever they stood before.
        element.GetNode().SetLastSibling();
        setups.push_back(element.Setup(step, Handle(), *this, ct));
        ChooseHighlight(*step, element);
    }
    co_await WhenAll(std::move(setups));
    for (const auto& unused : _stepElements | std::views::drop(steps.size()))
    {
        unused->GetNode().SetActive(false);
    }

    const int completed = Handle().CompletedStepCount;
    // The scroll position is a fraction of the content's height, so the new rows must be laid out
    // first.
    _scrollRect->Content().LayoutNow();
    // Goes to the last completed step. With 4 of 10 completed, index 3 gives 0.7; with none, the
    // index stays at 0 instead of -1.
    _scrollRect->SetVerticalPosition(GetNormalizedVerticalScrollPositionForStepIndex(std::max(completed - 1, 0)));
    // The number of the step that the player is on, counted from one: 5 after 4 of 10 steps, and
    // still 10 when all are completed.
    _nextLevelIndicatorText->Set(std::min(completed + 1, static_cast<int>(steps.size())));
    _lockedElementsOverlay->GetNode().SetLastSibling();
}

void MissionRoadUIRoot::ChooseHighlight(const IMissionRoadStep& step, const MissionRoadUIStepElement& element)
{
    const MissionRoadUIHandle& road = Handle();
    for (const MissionRoadTier tier : MissionRoadTiers)
    {
        const bool isWanted = road.IsHighlightOfFirstRewardRequired ||
                              (road.IsHighlightOfFirstGameUnlockRequired && step.Config().UnlocksGame(tier));
        // The first match stays. Within a step, the order of MissionRoadTiers decides.
        if (!_highlightedReward && isWanted && step.IsComplete() && road.IsUnlocked(tier) && !step.IsClaimed(tier))
        {
            // Keeps the claimed property itself, not its value, so that LeadToReward notices a
            // claim made in the meantime.
            _highlightedReward = {step.Index(), element.HighlightArea(tier), step.IsClaimed(tier)};
        }
    }
}

void MissionRoadUIRoot::PlaceLockedOverlay(int completedSteps)
{
    if (_stepElements.empty())
    {
        LogError("MissionRoadUIRoot: No step elements found. At least one goal element is required to update the "
                 "locked overlay.");
        return;
    }
    const auto stepCount = static_cast<int>(Handle().Road.size());
    // An empty road also ends here, with 0 of 0 steps completed.
    if (completedSteps >= stepCount)
    {
        _lockedElementsOverlay->GetNode().SetActive(false);
        return;
    }
    const float rowHeight = _stepElements.front()->Get<UIElement>()->Size().y;
    const int litRows = completedSteps + 1; // with the step that the player is on
    // With 10 steps, 4 completed and rows 100 high, 5 rows are lit: the shadow begins at -500 and
    // is 5 * 100 + 1000 = 1500 high. With 9 completed, only the overhang is left.
    _lockedElementsOverlay->SetHeight(static_cast<float>(stepCount - litRows) * rowHeight + OverlayOverhang);
    _lockedElementsOverlay->SetAnchoredPosition({0, -static_cast<float>(litRows) * rowHeight});
}

void MissionRoadUIRoot::ShowClaimAllButton(int claimableRewards)
{
    // Only zero or more counts: going from 3 to 2 rewards keeps the target scale at 1, and
    // reaching 0 shrinks the button away.
    const bool isShown = claimableRewards > 0;
    _claimAllTween = ScaleTo(*_claimAllContainer, isShown ? 1.0f : 0.0f, ClaimAllSeconds)
                         .Eased(isShown ? Ease::OutBack : Ease::InBack)
                         .On(TimeBase::Unscaled);
}

float MissionRoadUIRoot::GetNormalizedVerticalScrollPositionForStepIndex(int index) const
{
    const auto& steps = Handle().Road;
    // 1 is the top. The divisor is the number of steps, not one less, so the last of 10 steps
    // gives 0.1 and never 0. An empty road stays at the top, without a division by zero.
    return steps.empty() ? 1 : 1 - static_cast<float>(index) / static_cast<float>(steps.size());
}

Task<> MissionRoadUIRoot::Idle(CancellationToken ct)
{
    if (_highlightedReward)
    {
        // Not awaited: the bottom bar lies above the highlight, and its way to the missions leads through this screen.
        LeadToReward(*_highlightedReward, ct).Forget();
    }
    co_await First(_shouldClose, std::identity{});
    // LeadToReward runs detached and may still be showing the highlight when the screen closes.
    Handle().HighlightController.RemoveHighlight();
}

Task<> MissionRoadUIRoot::LeadToReward(HighlightedReward reward, CancellationToken ct)
{
    auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
    // Stays off until the highlight ends, so that the player cannot scroll the marked reward away.
    _scrollRect->SetEnabled(false);
    const Vector2 position{0, GetNormalizedVerticalScrollPositionForStepIndex(reward.StepIndex)};
    co_await ScrollTo(*_scrollRect, position, ScrollSeconds).On(TimeBase::Unscaled);
    // Released before the waits below: the player must be able to leave a covering screen, and
    // then to press the reward.
    block.reset();
    // Opened at once, the highlight would lie above any screen that covers the road.
    co_await First(IsBlockedByHigherUI(), std::logical_not<>{});
    // Both can change during the scroll and the wait, for example when the reward is claimed in
    // another way.
    if (!_shouldClose && !reward.IsClaimed)
    {
        co_await Handle().HighlightController.Highlight(ct, {reward.Area});
    }
    // The highlight also ends when the screen is destroyed.
    if (_scrollRect)
    {
        _scrollRect->SetEnabled(true);
    }
}

// Asks one question at a time. std::exchange sets the flag and returns its old value, so a second
// call during the question finds true and returns.
Task<> MissionRoadUIRoot::TryCloseMissionRoad(CancellationToken ct)
{
    // The bottom bar lies above the question, and its Continue button would ask again.
    if (_shouldClose || std::exchange(_isAskingToClose, true))
    {
        co_return;
    }
    // Resets the flag on every way out, also when the question is cancelled. Otherwise the close
    // button would stop working after the first question.
    const Utils::Scope asking{[this] { _isAskingToClose = false; }};
    const bool isLeaving = co_await Handle().Callbacks.OnTryClosePopup(ct);
    // A tab change may have closed the screen during the question, and its OtherTab must not be
    // overwritten.
    if (isLeaving && !_shouldClose)
    {
        Handle().Exit = TabExit::Closed;
        _shouldClose = true;
    }
}

void MissionRoadUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (!query.OpenedTab)
    {
        // Without an opened tab, the query counts as a press on the close button, so the player is
        // asked first.
        _closeButton->Click();
    }
    else if (!_shouldClose)
    {
        // The other tab opens only after this. The question whether to leave the road is then asked above it.
        Handle().Exit = TabExit::OtherTab;
        _shouldClose = true;
    }
}

void MissionRoadUIRoot::OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier)
{
    // Comes before the callback, so that the highlight is gone before the claim is handled.
    // LeadToReward can then turn scrolling on again.
    Handle().HighlightController.RemoveHighlight();
    Handle().Callbacks.OnRewardClaim(std::move(step), tier);
}

// Reached when the tier is unlocked but the step is not complete. A press on a reward of a locked
// tier arrives only in OnRewardClaim.
void MissionRoadUIRoot::OnLockedItemSelect()
{
    _toasterNotificationAnimator->SetTrigger("Show");
}
}

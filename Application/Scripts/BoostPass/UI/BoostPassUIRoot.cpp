/*
 * Runs the pass's screen: it builds a row for each step, keeps the header and the divider in line
 * with the player's progress, and settles how the screen ends. `Init` subscribes to the handle's
 * values, `LoadAssets` makes and fills the rows before it places the divider and the scroll
 * position, and `Idle` waits for the close button or another tab. `_usedStepElements` runs from
 * the last step to the first, the reverse of the handle's `Steps`, and code that pairs the two
 * must respect this. Methods that need rows or a current step return early without them, so a
 * changing value can call them at any time.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassUIRoot.h"

#include "Application/Scripts/BoostPass/UI/BoostPassStepElementBehaviour.h"
#include "Application/Scripts/BoostTokens/BoostTokensDisplay.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyDisplay.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::Application
{
namespace
{
constexpr double DividerSeconds = 0.15;

void Move(UIElement& divider, TweenSlot& motion, Vector2 place, bool animate)
{
    // Stopped in both cases, because a motion that is still running would overwrite the new place.
    motion.Kill();
    if (animate)
    {
        // Unscaled time keeps the motion at its normal pace even when game time is slowed or
        // paused.
        motion = AnchoredMoveTo(divider, place, DividerSeconds).On(TimeBase::Unscaled);
    }
    else
    {
        divider.SetAnchoredPosition(place);
    }
}
}

COMPONENT(BoostPassUIRoot, UIRoot, _closeButton, _premiumCurrencyDisplay, _boostTokensDisplay, _freePurchaseButton,
          _premiumPurchaseButton, _freeBanner, _premiumBanner, _premiumPlusBanner, _currentStepSlider, _nextLevelLabel,
          _progressLabel, _stepsContainer, _divider, _dividerTop, _scrollRect, _stepPrefab)

void BoostPassUIRoot::Init()
{
    const BoostPassUIHandle& handle = Handle();
    for (const Ref<Button>& button : {_freePurchaseButton, _premiumPurchaseButton})
    {
        button->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnPurchaseButton(); });
    }
    _premiumCurrencyDisplay->Setup(handle.CurrentPremiumCurrency, handle.TweenedIconsController,
                                   handle.PremiumCurrencyTargetKey, handle.PremiumCurrencySourceKey);
    _boostTokensDisplay->Setup(handle.CurrentBoostTokens, handle.TweenedIconsController, handle.BoostTokensTargetKey,
                               handle.BoostTokensSourceKey);
    handle.CurrentPurchaseTier.Subscribe(this, &BoostPassUIRoot::ShowTier);
    // The points and the current step both lead to `ShowCurrentStep`, because the slider, the
    // label and the divider depend on both.
    handle.CurrentPoints.Subscribe(this, &BoostPassUIRoot::ShowCurrentStep);
    handle.CurrentStep.OnChange(this, &BoostPassUIRoot::ShowCurrentStep);
}

void BoostPassUIRoot::ShowTier(BoostPassPurchaseTier tier)
{
    _freeBanner->SetActive(tier == BoostPassPurchaseTier::Free);
    _premiumBanner->SetActive(tier == BoostPassPurchaseTier::Premium);
    _premiumPlusBanner->SetActive(tier == BoostPassPurchaseTier::PremiumPlus);
}

void BoostPassUIRoot::ShowCurrentStep()
{
    const auto step = Handle().CurrentStep.Get();
    if (!step)
    {
        return;
    }
    const int points = Handle().CurrentPoints;
    _nextLevelLabel->Set(step->Index() + 1);
    // The progress is a fraction of the step, so the slider has to run from 0 to 1.
    _currentStepSlider->SetRange(0, 1);
    _currentStepSlider->Set(step->GetProgressAt(points));
    // Counts within the step: 30 points into a step that requires 100 gives "30/100".
    _progressLabel->Set(fmt::format("{}/{}", step->GetStepBasedPointsAt(points), step->Config().RequiredPoints()));
    UpdateDivider(/*animate=*/true);
}

Task<> BoostPassUIRoot::LoadAssets(CancellationToken ct)
{
    if (!MakeRows())
    {
        LogError("BoostPassUIRoot: No step elements found. At least one step element is required to build the road.");
        co_return;
    }
    std::vector<Task<>> setups;
    // Read backwards to match the rows: of three steps, row 0 gets the step with index 2.
    // `MakeRows` has made exactly one row for each step, so the iterator cannot run past the end.
    auto step = Handle().Steps.rbegin();
    for (const Ref<BoostPassStepElementBehaviour>& row : _usedStepElements)
    {
        setups.push_back(row->Setup(*step, Handle().CurrentPoints, Handle().CurrentPurchaseTier, ct));
        // Advances the iterator, so it must stay below `Setup`, which needs the same step.
        Connect(*row, **step++);
    }
    co_await WhenAll(std::move(setups));
    // `UpdateDivider` multiplies by the height of a row, which has to be final by then, so the
    // layout cannot wait for its usual turn.
    Get<UIElement>()->LayoutNow();
    UpdateDivider(/*animate=*/false);
    ScrollToCurrentStep();
}

// Uses the rows in the template first and instantiates only what is lacking: 3 rows and 5 steps
// need 2 new ones. With 8 rows and 5 steps, the last 3 are hidden instead.
bool BoostPassUIRoot::MakeRows()
{
    const auto authored = _stepsContainer->GetAllBelow<BoostPassStepElementBehaviour>(Search::Active);
    if (authored.empty())
    {
        return false;
    }
    const std::size_t stepCount = Handle().Steps.size();
    for (std::size_t i = 0; i < stepCount; ++i)
    {
        auto& row = i < authored.size() ? *authored[i] : _stepPrefab.Instantiate(*_stepsContainer);
        row.GetNode().SetName(fmt::format("Step {}", i)); // counted from the last step
        // Moving each row to the end puts the children in the order of the loop, whether they were
        // in the template or are new. The container stacks from the bottom up, so the row made
        // last, that of the first step, is at the top.
        row.GetNode().SetLastSibling();
        _usedStepElements.emplace_back(row);
    }
    for (std::size_t i = stepCount; i < authored.size(); ++i)
    {
        authored[i]->GetNode().SetActive(false);
    }
    return true;
}

void BoostPassUIRoot::Connect(BoostPassStepElementBehaviour& row, IBoostPassStep& step)
{
    auto& callbacks = Handle().Callbacks;
    row.FreeButton.Subscribe(this,
                             [this, &callbacks, &step]
                             {
                                 callbacks.OnFreeRewardButton(step);
                                 // Done for the free button of any row, not just the highlighted
                                 // one.
                                 Handle().HighlightController.RemoveHighlight();
                             });
    // `callbacks` and `step` are references themselves, so these lambdas reach the objects behind
    // them even after this method has returned. A local value captured like this would be gone by
    // then. The handle's `Steps` keep the step alive.
    row.PremiumButton.Subscribe(this, [&] { callbacks.OnPremiumRewardButton(step); });
    row.InstantCompleteButton.Subscribe(this, [&] { callbacks.OnInstantCompleteButton(step); });
    row.LockedButton.Subscribe(this, [&](const Utils::BreadCrumb& source) { callbacks.OnLockedButton(step, source); });
}

void BoostPassUIRoot::UpdateDivider(bool animate)
{
    const auto step = Handle().CurrentStep.Get();
    if (!step || _usedStepElements.empty())
    {
        return;
    }
    // The index equals the number of steps before the current one, and that step is added once it
    // is completed. With rows 200 high and index 2, the divider is at -400, or at -600 after
    // completion.
    const int rowsAbove = step->Index() + (step->IsCompletedAt(Handle().CurrentPoints) ? 1 : 0);
    const Vector2 place{0, static_cast<float>(-rowsAbove) * _usedStepElements.front()->Get<UIElement>()->Size().y};
    Move(*_dividerTop, _dividerTopMotion, place, animate);
    Move(*_divider, _dividerMotion, place, animate);
    _divider->GetNode().SetLastSibling();
}

void BoostPassUIRoot::ScrollToCurrentStep()
{
    const auto step = Handle().CurrentStep.Get();
    if (!step || _usedStepElements.empty())
    {
        return;
    }
    // The step before the current one stays in view, because its reward may be waiting to be claimed.
    const auto rowsAbove = static_cast<float>(std::max(step->Index() - 1, 0));
    // 1 is the top of the list. With 10 rows and index 4, 3 rows are above and the position is
    // 0.7. For the first step, `std::max` keeps the position from exceeding 1.
    _scrollRect->SetVerticalPosition(1 - rowsAbove / static_cast<float>(_usedStepElements.size()));
}

Task<> BoostPassUIRoot::Idle(CancellationToken ct)
{
    if (Handle().IsHighlightOfFirstRewardRequired && !_usedStepElements.empty())
    {
        // Not awaited: the player can close the screen during the highlight, by the bottom bar, which lies above it.
        HighlightFirstReward(ct).Forget();
    }
    // The race yields the position of the task that ended first: 0 is `Leave`, so the close button
    // was used and accepted, and 1 means that another tab opens.
    const bool hasClosed = co_await Race([this, ct](CancellationToken run) { return Leave(ct, std::move(run)); },
                                         First(_isOtherTabOpen, std::identity{})) == 0;
    // Set before the highlight is removed: `HighlightFirstReward` may still be waiting, and must
    // not open a highlight after this.
    Handle().Exit = hasClosed ? TabExit::Closed : TabExit::OtherTab;
    Handle().HighlightController.RemoveHighlight();
}

// Ends only when `OnCloseButton` agrees. After a refusal, the loop waits for the next click.
Task<> BoostPassUIRoot::Leave(CancellationToken showing, CancellationToken ct)
{
    do
    {
        co_await NextClick(_closeButton);
        // `showing` lasts longer than `ct`, which ends when another tab replaces this screen. The question must still
        // report how it ended then.
    } while (!co_await Handle().Callbacks.OnCloseButton(showing));
}

Task<> BoostPassUIRoot::HighlightFirstReward(CancellationToken ct)
{
    _scrollRect->SetAxes(false, false); // the player cannot scroll
    // The row of the first step is at the top, and must be in view to be highlighted.
    _scrollRect->SetVerticalPosition(1);
    // Opened at once, the highlight would lie above any screen that covers the pass.
    co_await First(IsBlockedByHigherUI(), std::logical_not<>{});
    // Tested after the wait, during which the screen may have ended or the reward may have been
    // claimed.
    if (Handle().Exit == TabExit::None && !Handle().Steps.front()->IsFreeTierClaimed())
    {
        // `back()` is the row of the first step, and so belongs to `Steps.front()` above.
        co_await Handle().HighlightController.Highlight(ct, {_usedStepElements.back()->FreeRewardClaimHighlightArea()});
    }
    // The highlight also ends when the screen is closed, and then `_scrollRect` is gone.
    if (_scrollRect)
    {
        _scrollRect->SetAxes(false, true); // up and down only
    }
}

void BoostPassUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (query.OpenedTab)
    {
        // The question whether to leave the pass must appear above the other tab, which is about to open. So the screen
        // closes now, and `BoostPassController` asks later.
        _isOtherTabOpen = true;
    }
    else
    {
        // The click goes through `Leave`, so `OnCloseButton` can still refuse to close the screen.
        _closeButton->Click();
    }
}
}

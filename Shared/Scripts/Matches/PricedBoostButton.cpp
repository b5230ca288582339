/*
 * Drives a boost button's price icons, its tutorial hand and the ring that drains after use. The
 * ring's node doubles as the state: while it is active, `IsDraining` is true, and clicks,
 * `SetInteractable` and `Appear` do nothing. `SetAdWatchable` and `SetCostType` still work then,
 * so the icons stay up to date.
 */
#include "Shared/Scripts/Matches/PricedBoostButton.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta::Shared
{
DERIVED_FIELDS(PricedBoostButton, Component, _boostButtonCanvasGroup, _actionableFillVisualsParent, _tutorialHand,
               _loadingIndicator, _loadingIndicatorImage, _adFillIcon, _adLoadingIndicator, _boostTokenUseIcon)

void PricedBoostButton::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, &PricedBoostButton::OnClick);
}

void PricedBoostButton::OnClick()
{
    if (!IsDraining())
    {
        OnPressed();
    }
}

void PricedBoostButton::SetInteractable(bool isInteractable)
{
    if (!IsDraining())
    {
        _boostButtonCanvasGroup->SetInteractable(isInteractable);
        _actionableFillVisualsParent->SetActive(isInteractable);
    }
}

void PricedBoostButton::SetAdWatchable(bool isWatchable)
{
    // Without a watchable advertisement the icon turns grey and the loading indicator appears
    // beside it.
    _adFillIcon->SetColor(isWatchable ? Color::White : Color{0.5f, 0.5f, 0.5f, 1});
    _adLoadingIndicator->SetActive(!isWatchable);
}

void PricedBoostButton::SetCostType(bool useTokens)
{
    // The hand waits for a token price, so `Reset(true)` has to come before this call for the hand
    // to show. A change back to advertisements doesn't hide it.
    if (useTokens && _showTutorial)
    {
        _tutorialHand->SetActive(true);
    }
    _adFillIcon->GetNode().SetActive(!useTokens);
    _boostTokenUseIcon->SetActive(useTokens);
}

void PricedBoostButton::Reset(bool showTutorial)
{
    _loadingIndicator->SetActive(false);
    _tutorialHand->SetActive(false);
    _showTutorial = showTutorial;
}

Task<> PricedBoostButton::Drain(double secondsLeft, double fullSeconds, TimeBase time, CancellationToken ct)
{
    // Must come before the ring is shown, because `SetInteractable` has no effect while it is
    // active.
    SetInteractable(false);
    Reset(false);
    _loadingIndicator->SetActive(true);
    for (; secondsLeft > 0; secondsLeft -= GetClock().Delta(time))
    {
        // A boost with 6 of 10 seconds left starts with the ring at 0.6, so a drain can resume
        // partway.
        _loadingIndicatorImage->SetFill(static_cast<float>(secondsLeft / fullSeconds));
        co_await NextFrame();
    }
    // Hidden first for the same reason: otherwise the next call would be ignored and the button
    // would stay disabled.
    _loadingIndicator->SetActive(false);
    SetInteractable(true);
}

void PricedBoostButton::Appear(bool isShown)
{
    if (!IsDraining())
    {
        SetInteractable(isShown);
        _appearTween = ScaleTo(*this, isShown ? 1.0f : 0.0f, 0.4)
                           .From(isShown ? 0.0f : 1.0f)
                           .Eased(isShown ? Ease::OutBack : Ease::InBack)
                           .On(TimeBase::Unscaled);
    }
}
}

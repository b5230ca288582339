/*
 * Keeps the bar, the badge and the highlight of a pass counter in step with its inputs, and
 * provides a copy of the bar for flying icons. `SetupBadge` stores the inputs, then
 * `SetupInteraction` connects them and registers the counter as a target, so that `Clone` can be
 * called for a flight. When the icons have stopped, `UpdateValues` redraws the real bar, and
 * `OnBarReleased` leaves the badge to the derived counter, unless focus mode still holds it back.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassDisplay.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsExtensions.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <functional>

namespace Corvalenta::Shared
{
namespace
{
constexpr double SecondsBeforeBadge = 1;
constexpr double BadgeSeconds = 0.3;
constexpr double FlashSeconds = 0.5;
}

FIELDS(UniversalMetaPassDisplay, _highlightArea, _tweenedIconsTarget, _amountHolder, _claimRewardCanvasGroup,
       _claimRewardAmountLabel, _progressSlider, _progressLabel, _levelLabel, _animator, _button, _flash)

void UniversalMetaPassDisplay::SetupBadge(Inputs inputs)
{
    // `SetupInteraction` and `AreIconsFlying` use the inputs without a check, so they have to be
    // stored before either runs.
    _inputs.emplace(std::move(inputs));
    _claimRewardCanvasGroup->SetOpacity(_inputs->IsInFocusMode ? 0 : 1);
    _flash->GetNode().SetActive(false);
    _inputs->ClaimableRewardsCount.Subscribe(this,
                                             [this](int count)
                                             {
                                                 _claimRewardAmountLabel->Set(count);
                                                 _claimRewardCanvasGroup->GetNode().SetActive(count > 0);
                                                 OnClaimableRewardsCountChanged(count);
                                             });
}

void UniversalMetaPassDisplay::SetupInteraction()
{
    _inputs->IsHighlightRequired.Subscribe(this, &UniversalMetaPassDisplay::Highlight);
    _inputs->IsInFocusMode.Subscribe(this,
                                     [this](bool isInFocusMode)
                                     {
                                         _animator->SetFlag("IsFocusMode", isInFocusMode);
                                         // In focus mode touches at this place belong to the game.
                                         _button->GetNode().SetActive(!isInFocusMode);
                                     });
    const ReadOnlyProperty<bool> areIconsFlying =
        ToProperty(_inputs->TweenedIcons.ObserveIsPlayingAnimationFor(_inputs->TargetKey));
    // True while at least one of the two holds. If the icons stop during focus mode, the value
    // stays true, and the badge stays hidden until focus mode ends too.
    OrLatest(_inputs->IsInFocusMode, areIconsFlying).Subscribe(this, &UniversalMetaPassDisplay::ForceShowProgressBar);
    // Landing icons fill only a copy of the bar, so the bar itself is updated once they have stopped.
    Where(SkipCurrent(areIconsFlying), std::logical_not<>{}).Subscribe(this, &UniversalMetaPassDisplay::UpdateValues);
    _button->Clicked.Subscribe(this, [this] { _inputs->Callbacks.OnTap(); });
    _registration = _inputs->TweenedIcons.RegisterTarget(_inputs->TargetKey, *this);
}

Application::ITweenedIconsTargetClone* UniversalMetaPassDisplay::Clone(Node& parent) const
{
    if (IsDestroyed())
    {
        return nullptr;
    }
    // Icons may fly long after their gain, when the counter has hidden itself again.
    GetNode().SetActive(true);
    // Has to come before the bar is set below, or the copy would be made from a bar that shows the
    // gain already.
    auto* const copy = _tweenedIconsTarget->Clone(parent);
    // The copy hides the bar, which is set to the final value already. The icons' next flight starts from that value.
    _progressSlider->Set(static_cast<float>(_amountHolder->Amount()));
    return copy;
}

bool UniversalMetaPassDisplay::AreIconsFlying() const
{
    return _inputs->TweenedIcons.IsPlayingAnimationFor(_inputs->TargetKey);
}

Task<> UniversalMetaPassDisplay::WaitForIcons()
{
    if (AreIconsFlying())
    {
        co_await Next(_inputs->TweenedIcons.ObserveIsPlayingAnimationFor(_inputs->TargetKey), std::logical_not<>{});
    }
}

void UniversalMetaPassDisplay::ShowValues(int stepIndex, int points, int requiredPoints)
{
    // The index counts from 0, so index 4 is shown as "Lv.5".
    _levelLabel->Set(fmt::format("Lv.{}", stepIndex + 1));
    // A tween that still moves the bar would overwrite the value set below.
    KillTweens(*_progressSlider);
    _progressSlider->SetRange(0, static_cast<float>(requiredPoints));
    _progressSlider->Set(static_cast<float>(points));
    _progressLabel->Set(fmt::format("{}/{}", points, requiredPoints));
    HoldAmount(points);
}

void UniversalMetaPassDisplay::HoldAmount(int points)
{
    _amountHolder->HoldAmount(points);
}

void UniversalMetaPassDisplay::PlayFlash()
{
    // The node stays active after the flash, but invisible at opacity 0. The next flash starts
    // again from opacity 1 and scale 1.
    _flash->GetNode().SetActive(true);
    FadeTo(*_flash, 0, FlashSeconds).From(1).On(TimeBase::Unscaled);
    ScaleTo(*_flash, 2, FlashSeconds).From(1).On(TimeBase::Unscaled);
}

Tween UniversalMetaPassDisplay::FadeBadgeInSoon()
{
    // The badge begins to appear 1 second after the call and is complete after 1.3. If the bar is
    // forced again within that second, `FadeBadge` ends the waiting tween, and the badge stays
    // hidden.
    return FadeBadge(1).Delayed(SecondsBeforeBadge);
}

Tween UniversalMetaPassDisplay::FadeBadge(float opacity)
{
    KillTweens(*_claimRewardCanvasGroup);
    return FadeTo(*_claimRewardCanvasGroup, opacity, BadgeSeconds).On(TimeBase::Unscaled);
}

void UniversalMetaPassDisplay::Highlight(bool isRequired)
{
    if (isRequired)
    {
        _inputs->Highlights.Highlight(DestructionToken(), {_highlightArea}).Forget();
    }
    else
    {
        // Also reached from `SetupInteraction` if no highlight is required at that time, because a
        // subscription starts with the current value.
        _inputs->Highlights.RemoveHighlight();
    }
}

void UniversalMetaPassDisplay::ForceShowProgressBar(bool isForced)
{
    if (isForced)
    {
        FadeBadge(0);
    }
    else
    {
        OnBarReleased();
    }
}
}

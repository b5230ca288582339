/*
 * Animates parts of a screen as it opens and closes. `Show` and `Hide` start tweens on unscaled
 * time, and their tasks end with the animation or, for the panel, after a custom time if one is
 * set. Only the panel keeps its tween in a slot, because it may still be moving when its task has
 * ended. The background and the panel are made transparent when they are created, so that they are
 * not seen before `Show`.
 */
#include "Application/Scripts/UI/Utils/ScreenTransitions.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Application
{
COMPONENT(ScaleInOutTweenedUIComponent, Component, _inScale, _inDuration, _inDelay, _inEase, _outScale, _outDuration,
          _outDelay, _outEase)

Task<> ScaleInOutTweenedUIComponent::Show(CancellationToken ct)
{
    co_await ScaleTo(*this, _inScale, _inDuration)
        .From(_outScale)
        .Eased(_inEase)
        .Delayed(_inDelay)
        .On(TimeBase::Unscaled);
}

Task<> ScaleInOutTweenedUIComponent::Hide(CancellationToken ct)
{
    // Shrinks from the present scale, whereas `Show` always begins at `_outScale`.
    co_await ScaleTo(*this, _outScale, _outDuration).Eased(_outEase).Delayed(_outDelay).On(TimeBase::Unscaled);
}

COMPONENT(SlideInOutTweenedUIComponent, Component, _inFromOffset, _inDuration, _inDelay, _inEase, _outToOffset,
          _outDuration, _outDelay, _outEase)

Task<> SlideInOutTweenedUIComponent::Show(CancellationToken ct)
{
    // The part must be at its resting place when this is called, because its position at that
    // moment becomes the end of the slide. With a height of 100 and an offset of -300, it slides
    // from -200 to 100.
    const Vector3 place = GetNode().LocalPosition();
    co_await LocalMoveTo(*this, place, _inDuration)
        .From(place + Vector3(_inFromOffset, 0))
        .Eased(_inEase)
        .Delayed(_inDelay)
        .On(TimeBase::Unscaled);
}

Task<> SlideInOutTweenedUIComponent::Hide(CancellationToken ct)
{
    co_await LocalMoveTo(*this, GetNode().LocalPosition() + Vector3(_outToOffset, 0), _outDuration)
        .Eased(_outEase)
        .Delayed(_outDelay)
        .On(TimeBase::Unscaled);
}

COMPONENT(TweenedUIBackground, Component, _canvasGroup, _fadeDuration)

void TweenedUIBackground::OnCreated()
{
    _canvasGroup->SetOpacity(0);
}

Task<> TweenedUIBackground::Show(CancellationToken ct)
{
    // Continues from the present opacity, so a background that is still partly visible does not
    // flash.
    co_await FadeTo(*_canvasGroup, 1, _fadeDuration).On(TimeBase::Unscaled);
}

Task<> TweenedUIBackground::Hide(CancellationToken ct)
{
    co_await FadeTo(*_canvasGroup, 0, _fadeDuration).On(TimeBase::Unscaled);
}

COMPONENT(TweenedUIContent, Component, _canvasGroup, _rectTransform, _fadeDuration, _moveDuration,
          _useCustomDurationForShow, _customDurationForShow, _useCustomDurationForHide, _customDurationForHide)

namespace
{
// Vertical positions of the panel, which rests at 0.
constexpr float ShowStart = -500;
// The panel rises from -500 to 25, then sinks back to 0.
constexpr float Overshoot = 25;
constexpr float HideEnd = -1500;
}

void TweenedUIContent::OnCreated()
{
    _canvasGroup->SetOpacity(0);
}

Task<> TweenedUIContent::Show(CancellationToken ct)
{
    // Puts an unfinished animation at its end, so that two of them do not move the panel at once.
    _currentTween.Complete();
    Sequence sequence{*this};
    sequence.Append(FadeTo(*_canvasGroup, 1, 0.3))
        .Join(AnchoredMoveYTo(*_rectTransform, Overshoot, _moveDuration).From(ShowStart))
        .Append(AnchoredMoveYTo(*_rectTransform, 0, 0.1));
    sequence.On(TimeBase::Unscaled);
    _currentTween = sequence;
    if (_useCustomDurationForShow)
    {
        // This also works the other way: a custom duration longer than the animation makes the
        // caller wait although the panel is at rest.
        co_await Delay(_customDurationForShow, TimeBase::Unscaled);
    }
    else
    {
        co_await sequence;
    }
}

Task<> TweenedUIContent::Hide(CancellationToken ct)
{
    // If the panel is still rising, it jumps to its resting place first and falls from there.
    _currentTween.Complete();
    Sequence sequence{*this};
    // The fall and the fade begin together but have separate durations; without a custom duration,
    // the task waits for both.
    sequence.Append(AnchoredMoveYTo(*_rectTransform, HideEnd, _moveDuration))
        .Join(FadeTo(*_canvasGroup, 0, _fadeDuration));
    sequence.On(TimeBase::Unscaled);
    _currentTween = sequence;
    if (_useCustomDurationForHide)
    {
        // The fall may go on after this. The slot lets a `Show` that follows complete it before
        // the panel rises again.
        co_await Delay(_customDurationForHide, TimeBase::Unscaled);
    }
    else
    {
        co_await sequence;
    }
}
}

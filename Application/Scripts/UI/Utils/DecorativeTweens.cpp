/*
 * Animates UI elements with small, independent components. Each builds its tweens when it is
 * created, enabled, started or clicked, and needs no update of its own afterwards. A tween that
 * may have to be replaced or completed early is kept in a slot; the others are started and left to
 * run. All use unscaled time, except the periodical punch, whose time base is a field.
 */
#include "Application/Scripts/UI/Utils/DecorativeTweens.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UITweens.h"

#include <cmath>

namespace Corvalenta::Application
{
namespace
{
// The common start of all synchronized punches. It is created with the first of them, and kept until the program ends.
struct PunchBeat final : EngineSystem
{
    explicit PunchBeat(Engine& engine) : Start(engine.GetClock().Now(TimeBase::Unscaled)) {}

    double Start;
};
}

COMPONENT(ButtonAnimation, Component, _pressEndValue, _pressDuration, _releaseEndValue, _releaseDuration,
          _playAppearAnimation)

void ButtonAnimation::OnCreated()
{
    const auto& button = *Get<Button>();
    button.Pressed.Subscribe(this, [this] { ScaleBy(_pressEndValue, _pressDuration, Ease::InSine); });
    button.Released.Subscribe(this, [this] { ScaleBy(_releaseEndValue, _releaseDuration, Ease::OutBounce); });
}

void ButtonAnimation::OnEnabled()
{
    // Only `x` is kept, so the press and release tweens expect a button that is scaled evenly.
    const Vector3 scale = GetNode().LocalScale();
    _originalScale = scale.x;
    if (_playAppearAnimation)
    {
        Sequence sequence{*this};
        // Swells by 0.1 and returns, for example from 1 to 1.1 in 0.21 seconds and back to 1 in
        // 0.1.
        sequence.Append(ScaleTo(*this, scale + 0.1f, 0.21).Eased(Ease::InOutSine)).Append(ScaleTo(*this, scale, 0.1));
        _tween = sequence.On(TimeBase::Unscaled);
    }
}

void ButtonAnimation::ScaleBy(float factor, float seconds, Ease ease)
{
    // The factor applies to the scale from `OnEnabled` and not to the present one, so quick
    // presses do not shrink the button further and further. With an original scale of 0.8, a press
    // leads to 0.776 and a release back to 0.8.
    _tween = ScaleTo(*this, _originalScale * factor, seconds).Eased(ease).On(TimeBase::Unscaled);
}

COMPONENT(FadeInCanvasGroupUITween, Component, _delay, _fadeInDuration, _startScale, _scaleInDuration)

void FadeInCanvasGroupUITween::OnStart()
{
    Sequence sequence{*this};
    // Both parts have the same delay, so they begin together, but each has its own duration. With
    // the default values the scale stays at 1 and only the fade is seen.
    sequence.Append(FadeTo(*Get<UIGroup>(), 1, _fadeInDuration).From(0).Delayed(_delay))
        .Join(ScaleTo(*this, 1, _scaleInDuration).From(_startScale).Delayed(_delay));
    _tween = sequence.On(TimeBase::Unscaled);
    // `CompleteTween` may have been called before there was a tween to complete. The flag
    // remembers that, and the new tween jumps to its end at once.
    if (_tweenCompleted)
    {
        _tween.Complete();
    }
}

void FadeInCanvasGroupUITween::CompleteTween()
{
    _tweenCompleted = true;
    _tween.Complete();
}

COMPONENT(ScaleFromZeroUITween, Component, _canvasGroup, _transform, _fadeInFromZeroOpacity, _delay, _scaleInDuration)

void ScaleFromZeroUITween::OnStart()
{
    // `OutBack` grows a little past 1 before it settles there.
    ScaleTo(*_transform, 1, _scaleInDuration).From(0).Eased(Ease::OutBack).Delayed(_delay).On(TimeBase::Unscaled);
    // The fade takes half a second, whatever the scale duration is. Without
    // `_fadeInFromZeroOpacity` it begins at the present opacity, so a group that is already opaque
    // only grows.
    FadeTo(*_canvasGroup, 1, 0.5)
        .From(_fadeInFromZeroOpacity ? 0 : _canvasGroup->Opacity())
        .Delayed(_delay)
        .On(TimeBase::Unscaled);
}

COMPONENT(PeriodicalPunchScaleUITween, Component, _duration, _vibrato, _elasticity, _interval, _strength, _isContinuous,
          _time)

void PeriodicalPunchScaleUITween::OnStart()
{
    Sequence sequence{*this};
    // The pause comes first, so the first push is also one interval away. The duration is added to
    // the interval: by default a push begins every 2.5 seconds.
    sequence.AppendInterval(_isContinuous ? 0 : _interval)
        .Append(PunchScale(*this, Vector3(_strength), _duration, _vibrato, _elasticity).Eased(Ease::InOutSine));
    sequence.Repeated().On(_time);
}

COMPONENT(SynchronizedPunchScaleUITween, Component, _duration, _interval, _strength, _vibrato, _elasticity)

void SynchronizedPunchScaleUITween::OnStart()
{
    // The time since the last common beat. If the beats began at 100 and it is 107 now, an
    // interval of 2 gives 1, and the first push waits one more second, until 108.
    const double sinceLast =
        std::fmod(GetClock().Now(TimeBase::Unscaled) - Engine::Current().Get<PunchBeat>().Start, _interval);
    Sequence sequence{*this};
    // The push and the pause together last exactly one interval, by default 0.5 and 1.5 seconds,
    // which keeps all elements on the beat. `_duration` must therefore not exceed `_interval`.
    sequence.Append(PunchScale(*this, Vector3(_strength), _duration, _vibrato, _elasticity).Eased(Ease::InOutSine))
        .AppendInterval(_interval - _duration);
    sequence.Delayed(sinceLast > 0 ? _interval - sinceLast : 0).Repeated().On(TimeBase::Unscaled);
}

REGISTER(YoyoScaleUITween)

void YoyoScaleUITween::OnStart()
{
    ScaleTo(*this, /*scale=*/1.1f, /*seconds=*/1.1).Eased(Ease::InOutSine).Yoyo().On(TimeBase::Unscaled);
}

COMPONENT(RotateOnClickUITween, Component, _objectToRotate, _degrees, _duration)

void RotateOnClickUITween::OnCreated()
{
    // The button is optional, because other code can call `Rotate` directly.
    if (const auto* const button = Get<Button>())
    {
        button->Clicked.Subscribe(this, &RotateOnClickUITween::Rotate);
    }
}

void RotateOnClickUITween::Rotate()
{
    // A swing returns to the angle at which it began, so the one before must end first.
    _swing.Complete();
    _swing = PunchRotation(*_objectToRotate, {0, 0, _degrees}, _duration, /*vibration=*/1, /*elasticity=*/0.5f)
                 .Eased(Ease::OutBack)
                 .On(TimeBase::Unscaled);
}
}

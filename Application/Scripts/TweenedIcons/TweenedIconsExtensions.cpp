/*
 * Implements the effects that accompany a flight at its target: a number that counts up, sounds, a
 * punch of the icon, particles and an effect at the source. `TweenedIconsCounting` holds the
 * shared counting, and `Show` lets a derived class display the number. Counting starts with the
 * first impact, whereas the impact effects respond to icons as they land.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsExtensions.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::Application
{
COMPONENT(TweenedIconsUIAmountHolder, Component, CloneOnly(_amount))

FIELDS(TweenedIconsCounting, _duration, _tickClip)

Task<> TweenedIconsCounting::Animate(CancellationToken ct)
{
    const auto& total = *Get<TweenedIconsUIAmountHolder>();
    // The total already includes the gain, so the flight is subtracted to get the old number. With
    // a total of 120 and a flight of 20, it shows 100 and counts up to 120.
    _shown = total.Amount() - _flightAmount;
    // Must be reset before the wait, or a second flight would start counting before its icons
    // land.
    _hasFirstImpact = false;
    Show(_shown);
    co_await WaitUntil([this] { return _hasFirstImpact; });

    auto counting = _count.Change(*this, _shown, total.Amount(), _duration).On(TimeBase::Unscaled);
    counting.OnUpdate(
        [this, last = _shown]() mutable
        {
            // The tween updates more often than the whole number changes. Comparing with the last
            // one avoids needless ticks and text updates.
            if (std::exchange(last, _shown) != _shown)
            {
                Tick();
                Show(_shown);
            }
        });
    co_await counting.CompletedOnCancel();
}

void TweenedIconsCounting::Tick()
{
    const double now = GetClock().Now(TimeBase::Unscaled);
    // Keeps ticks more than 0.1 apart, so that a fast count does not pile up sounds: after a tick
    // at 0, one at 0.05 is dropped and one at 0.12 plays. A negative `_lastTick` lets a tick
    // through at once.
    if (_tickClip && (_lastTick < 0 || now - _lastTick > 0.1))
    {
        _lastTick = now;
        Get<SoundGeneratorBehaviour>()->Play(*_tickClip);
    }
}

COMPONENT(TweenedIconsUITargetAmountTextExtension, TweenedIconsCounting, _textField, _useCompactNumberFormat)

void TweenedIconsUITargetAmountTextExtension::Show(int amount)
{
    _textField->Set(_useCompactNumberFormat ? Utils::ToCompactNumber(amount) : std::to_string(amount));
}

// Registers no fields of its own. Duration and tick clip come from `TweenedIconsCounting`.
COMPONENT(TweenedIconsUITargetSoundExtension, TweenedIconsCounting, )

COMPONENT(TweenedIconsUITargetImpactSoundExtension, Component, _impactClip)

void TweenedIconsUITargetImpactSoundExtension::OnParentAnimationFlyImpact()
{
    if (_impactClip)
    {
        Get<SoundGeneratorBehaviour>()->Play(*_impactClip);
    }
}

COMPONENT(TweenedIconsUITargetIconExtension, Component, Optional(_icon), Optional(_impactParticles))

void TweenedIconsUITargetIconExtension::OnParentAnimationFlyImpact()
{
    // Icons may land in quick succession. An impact during a running punch starts no second one,
    // so the scalings do not add up.
    if (_icon && !_iconTween.IsActive())
    {
        _iconTween = PunchScale(*_icon, Vector3(0.6f), 0.1, /*vibration=*/1).On(TimeBase::Unscaled);
    }
    if (_impactParticles)
    {
        _impactParticles->Play();
    }
}

COMPONENT(TweenedIconsUITargetAppearEffectExtension, Component, _appearEffectPrefab)

void TweenedIconsUITargetAppearEffectExtension::Setup(ITweenedIconsSource& source, int amount)
{
    // Requires a `Canvas` above this node. The effect becomes a child of the canvas, not of the
    // target, and is then moved to where the icons start.
    Node& canvas = GetNode().GetAbove<Canvas>(Search::All)->GetNode();
    _appearEffectPrefab.Instantiate(canvas).SetScreenPosition(source.ScreenPosition());
}
}

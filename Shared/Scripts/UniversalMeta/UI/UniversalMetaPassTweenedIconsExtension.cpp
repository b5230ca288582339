/*
 * Counts up the copied bar when icons land on it. `Setup` derives the start and the end of the
 * count, `Animate` shows the start and waits, and the first call of `OnParentAnimationFlyImpact`
 * lets it slide the bar to the end. The text is written from the slider's value while it moves.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassTweenedIconsExtension.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::Shared
{
namespace
{
constexpr int ParticlesPerIcon = 30;

double CountingSeconds(int gain)
{
    // A gain of 5 counts for 1.3 seconds. From a gain of 20 on the time stays at 2.8, so larger
    // gains do not take longer.
    return std::min(gain, 20) * 0.1 + 0.8;
}
}

COMPONENT(UniversalMetaPassTweenedIconsExtension, Component, _textField, _slider, _taskSliderFillParticleEffect,
          _taskSliderFillParticleContainer, _receiveParticleSystem, _animator)

void UniversalMetaPassTweenedIconsExtension::Setup(Application::ITweenedIconsSource& source, int amount)
{
    // The holder has the amount after the gain: with 12 held and a gain of 5, the bar counts from
    // 7 to 12.
    _toAmount = Get<Application::TweenedIconsUIAmountHolder>()->Amount();
    _fromAmount = _toAmount - amount;
}

Task<> UniversalMetaPassTweenedIconsExtension::Animate(CancellationToken ct)
{
    _hasFirstImpact = false;
    Ref<Node> fillEffect;
    // Runs on each way out, also on cancellation, so the bar ends at its final amount. It is
    // declared after `fillEffect`, which has to exist still when this runs.
    const Utils::Scope end{[&]
                           {
                               if (fillEffect)
                               {
                                   Destroy(*fillEffect);
                               }
                               ShowAmount(_toAmount);
                           }};
    // Icons that were held back find a bar that shows their gain already, and count it again. A full bar has taken only
    // a part of the gain, so `_fromAmount` may be less than it showed before.
    const bool isFull = _toAmount >= RoundToInt(_slider->Max());
    // With a maximum of 10, a bar at 8 and a gain of 5, `_fromAmount` is 5, but the bar starts at
    // 8.
    ShowAmount(isFull ? std::max(_fromAmount, CeilToInt(_slider->Value())) : _fromAmount);
    co_await WaitUntil([this] { return _hasFirstImpact; });

    fillEffect = _taskSliderFillParticleEffect.Instantiate(*_taskSliderFillParticleContainer);
    KillTweens(*_slider);
    co_await SlideTo(*_slider, static_cast<float>(_toAmount), CountingSeconds(_toAmount - _fromAmount))
        .Eased(Ease::OutQuad)
        .On(TimeBase::Unscaled)
        .OnUpdate([this] { WriteAmount(); })
        .CompletedOnCancel();
}

void UniversalMetaPassTweenedIconsExtension::OnParentAnimationFlyImpact()
{
    // Each impact emits particles, but only the first of a flight starts the animation and the
    // count.
    if (!std::exchange(_hasFirstImpact, true))
    {
        _animator->SetTrigger("Receive Effect");
    }
    _receiveParticleSystem->Emit(ParticlesPerIcon);
}

void UniversalMetaPassTweenedIconsExtension::ShowAmount(int amount)
{
    if (!IsDestroyed())
    {
        _slider->Set(static_cast<float>(amount));
        WriteAmount();
    }
}

void UniversalMetaPassTweenedIconsExtension::WriteAmount()
{
    // Rounded up, so a slide that starts at 7 shows 8 as soon as the bar has moved.
    _textField->Set(fmt::format("{}/{}", CeilToInt(_slider->Value()), RoundToInt(_slider->Max())));
}
}

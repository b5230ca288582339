/*
 * Works out from the unscaled clock, each time an element is prepared for painting, how its
 * opacity, scale, position and angle differ from normal. No progress is stored: `Appear` keeps
 * only its start time, and the endless effects follow from the clock alone.
 */
#include "Engine/UI/Effects.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Easing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Corvalenta
{
namespace
{
constexpr float RiseWay = 90;   // units, for `Rise` and `Drop`
constexpr float PopFrom = 0.7f; // of the full size

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

void Enter(PaintState& state, Entrance entrance, float share)
{
    const float time = std::clamp(share, 0.0f, 1.0f);
    if (time >= 1)
    {
        return;
    }
    // A fade takes the whole time to become opaque, the others half of it: at 0.25 a pop already
    // has an opacity of 0.5.
    state.Opacity *= std::min(1.0f, time * (entrance == Entrance::Fade ? 1 : 2));
    // The way that is left, from 1 to 0. `OutBack` overshoots, so this turns negative for a while:
    // at -0.1 a pop has 1.03 of its size.
    const float rest = 1 - Easing(entrance == Entrance::Fade ? Ease::OutQuad : Ease::OutBack)(time);
    if (entrance == Entrance::Pop)
    {
        state.Scale(1 - rest * (1 - PopFrom));
    }
    else if (entrance != Entrance::Fade)
    {
        state.Move({0, (entrance == Entrance::Rise ? -RiseWay : RiseWay) * rest});
    }
}

COMPONENT(Appear, UIComponent, _entrance, _seconds, _delay, _delayPerSibling)

void Appear::Begin()
{
    const int siblings = _delayPerSibling > 0 ? GetNode().SiblingIndex() : 0;
    // With 0.05 seconds per sibling, the element with index 2 starts 0.1 seconds later than the
    // first.
    _start = Now() + _delay + _delayPerSibling * static_cast<float>(siblings);
}

void Appear::Prepare(PaintState& state) const
{
    // During the delay the share is negative, which `Enter` treats as 0, so the element is
    // invisible. A duration of 0 skips the delay too and avoids a division by zero.
    Enter(state, _entrance, _seconds > 0 ? static_cast<float>(Now() - _start) / _seconds : 1);
}

COMPONENT(Pulse, UIComponent, _growth, _seconds, _sway)

void Pulse::Prepare(PaintState& state) const
{
    const auto breath = static_cast<float>(std::sin(Now() / std::max(0.01f, _seconds) * 2 * std::numbers::pi));
    // Maps the sine's -1 to 1 onto 0 to 1, so a growth of 0.05 gives scales from 1 to 1.05.
    state.Scale(1 + _growth * (0.5f + 0.5f * breath));
    state.Turn(_sway * breath);
}

COMPONENT(Spin, UIComponent, _degreesPerSecond)

void Spin::Prepare(PaintState& state) const
{
    // The remainder is taken as a double, since a float would lose precision as the clock's time
    // grows.
    state.Turn(static_cast<float>(std::fmod(Now() * _degreesPerSecond, 360.0)));
}
}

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
constexpr float RiseWay = 90;
constexpr float PopFrom = 0.7f;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

COMPONENT(Appear, UIComponent, _entrance, _seconds, _delay, _delayPerSibling)

void Appear::Begin()
{
    const int siblings = _delayPerSibling > 0 ? GetNode().SiblingIndex() : 0;
    _start = Now() + _delay + _delayPerSibling * static_cast<float>(siblings);
}

void Appear::Prepare(PaintState& state) const
{
    const float time = _seconds > 0 ? std::clamp(static_cast<float>(Now() - _start) / _seconds, 0.0f, 1.0f) : 1;
    if (time >= 1)
    {
        return;
    }
    state.Opacity *= std::min(1.0f, time * (_entrance == Entrance::Fade ? 1 : 2));
    const float rest = 1 - Easing(_entrance == Entrance::Fade ? Ease::OutQuad : Ease::OutBack)(time);
    if (_entrance == Entrance::Pop)
    {
        state.Scale(1 - rest * (1 - PopFrom));
    }
    else if (_entrance != Entrance::Fade)
    {
        state.Move({0, (_entrance == Entrance::Rise ? -RiseWay : RiseWay) * rest});
    }
}

COMPONENT(Pulse, UIComponent, _growth, _seconds, _sway)

void Pulse::Prepare(PaintState& state) const
{
    const auto breath = static_cast<float>(std::sin(Now() / std::max(0.01f, _seconds) * 2 * std::numbers::pi));
    state.Scale(1 + _growth * (0.5f + 0.5f * breath));
    state.Turn(_sway * breath);
}

COMPONENT(Spin, UIComponent, _degreesPerSecond)

void Spin::Prepare(PaintState& state) const
{
    state.Turn(static_cast<float>(std::fmod(Now() * _degreesPerSecond, 360.0)));
}
}

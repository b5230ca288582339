#include "Engine/Tweens/Easing.h"

#include <cmath>
#include <numbers>

namespace Corvalenta
{
namespace
{
// The functions below give the "In" form of each ease. The "Out" and "InOut" forms are mirrored from it.
float Quad(float t)
{
    return t * t;
}
float Sine(float t)
{
    return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
}
float Quint(float t)
{
    return t * t * t * t * t;
}
float Circ(float t)
{
    return 1 - std::sqrt(1 - t * t);
}

// `Back` and `HalfBack` are t * t * ((pull + 1) * t - pull). A pull of 1.70158 draws back by a tenth of the way. In
// an `InOut` form the function covers only half of the way, so drawing back as far needs a stronger pull.
float Back(float t)
{
    return t * t * (2.70158f * t - 1.70158f);
}
float HalfBack(float t)
{
    return t * t * (3.5949095f * t - 2.5949095f);
}

using Shape = float (*)(float);

float Out(Shape shape, float t)
{
    return 1 - shape(1 - t);
}
float InOut(Shape shape, float t)
{
    return t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2;
}

// Falls once and bounces three times, each time lower. This is the "Out" form already.
float Bounce(float t)
{
    constexpr float Gravity = 7.5625f; // 2.75 * 2.75: the first fall takes 1 / 2.75 of the time
    // Each hop is a parabola. `End` and `Middle` are times, `Top` is the way at its highest point; the ground is at 1.
    const struct
    {
        float End, Middle, Top;
    } hops[] = {{1 / 2.75f, 0, 0}, {2 / 2.75f, 1.5f / 2.75f, 0.75f}, {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}};
    for (const auto& hop : hops)
    {
        if (t < hop.End)
        {
            return Gravity * (t - hop.Middle) * (t - hop.Middle) + hop.Top;
        }
    }
    return Gravity * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f;
}

float Evaluate(Ease ease, float t)
{
    switch (ease)
    {
    case Ease::Linear:
        return t;
    case Ease::InQuad:
        return Quad(t);
    case Ease::OutQuad:
        return Out(Quad, t);
    case Ease::InOutQuad:
        return InOut(Quad, t);
    case Ease::InSine:
        return Sine(t);
    case Ease::OutSine:
        return Out(Sine, t);
    case Ease::InOutSine:
        return InOut(Sine, t);
    case Ease::InQuint:
        return Quint(t);
    case Ease::OutQuint:
        return Out(Quint, t);
    case Ease::InOutQuint:
        return InOut(Quint, t);
    case Ease::InCirc:
        return Circ(t);
    case Ease::OutCirc:
        return Out(Circ, t);
    case Ease::InOutCirc:
        return InOut(Circ, t);
    case Ease::InBack:
        return Back(t);
    case Ease::OutBack:
        return Out(Back, t);
    case Ease::InOutBack:
        return InOut(HalfBack, t);
    case Ease::OutBounce:
        return Bounce(t);
    }
    return t;
}
}

float Easing::operator()(float time) const
{
    if (const Curve* curve = std::get_if<Curve>(&_form))
    {
        return curve->Evaluate(time);
    }
    // The sine's end misses 1 by a rounding error, and so would every end value.
    return time <= 0 ? 0 : time >= 1 ? 1 : Evaluate(std::get<Ease>(_form), time);
}
}

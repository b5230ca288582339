#pragma once

#include "Engine/Math/Curve.h"

#include <cstdint>
#include <variant>

namespace Corvalenta
{
// `In` shapes the beginning of the way, `Out` its end.
enum class Ease : std::uint8_t
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InSine,
    OutSine,
    InOutSine,
    InQuint,
    OutQuint,
    InOutQuint,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,  // begins by drawing back
    OutBack, // ends by overshooting
    InOutBack,
    OutBounce,
};

// Turns the share of the time into the share of the way: one of the named eases, or a designer's curve over 0..1.
class Easing
{
public:
    Easing(Ease ease = Ease::OutQuad) : _form(ease) {}
    Easing(Curve curve) : _form(std::move(curve)) {}

    // Exactly 0 and 1 at the ends, unless a curve says otherwise. Back eases leave that range in between, and curves
    // may.
    float operator()(float time) const;

    bool operator==(const Easing&) const = default;

private:
    std::variant<Ease, Curve> _form;
};
}

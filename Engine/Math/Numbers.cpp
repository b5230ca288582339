/*
 * Conversions to integers share one saturating template, interpolation holds its share with
 * `Clamp01`, and `PingPong` and `DeltaAngle` are both folded out of `Repeat`.
 */
#include "Engine/Math/Numbers.h"

#include <limits>

namespace Corvalenta
{
namespace
{
template <std::integral Integer>
Integer Saturated(double number)
{
    // The first number above the range: a power of two, which a double holds exactly, also for 64 bits.
    constexpr double End = -static_cast<double>(std::numeric_limits<Integer>::min());
    // Casting not-a-number or a number beyond the range is undefined behavior, so these cases must
    // be settled before the cast.
    if (std::isnan(number))
    {
        return 0;
    }
    if (number >= End)
    {
        return std::numeric_limits<Integer>::max();
    }
    return number <= -End ? std::numeric_limits<Integer>::min() : static_cast<Integer>(number);
}
}

int ToInt(double number)
{
    return Saturated<int>(number);
}
std::int64_t ToInt64(double number)
{
    return Saturated<std::int64_t>(number);
}

float Clamp01(float number)
{
    return number > 0 ? (number < 1 ? number : 1) : 0;
}

float Lerp(float from, float to, float share)
{
    return from + (to - from) * Clamp01(share);
}

float InverseLerp(float from, float to, float number)
{
    return from == to ? 0 : Clamp01((number - from) / (to - from));
}

float MoveTowards(float from, float to, float maxDistance)
{
    return std::abs(to - from) <= maxDistance ? to : from + std::copysign(1.0f, to - from) * maxDistance;
}

float Repeat(float number, float length)
{
    const float wrapped = number - std::floor(number / length) * length;
    // Rounding can lift a tiny negative number to `length` itself: -1e-9 within 360 becomes 360,
    // hence 0. A length of 0 yields not-a-number, which fails both comparisons.
    return wrapped >= 0 && wrapped < length ? wrapped : 0;
}

float PingPong(float number, float length)
{
    // With length 3, 4 gives 3 - |4 - 3| = 2.
    return length - std::abs(Repeat(number, length * 2) - length);
}

float DeltaAngle(float from, float to)
{
    const float turn = Repeat(to - from, 360);
    // From 10 to 350 the turn is 340, hence -20.
    return turn > 180 ? turn - 360 : turn;
}
}

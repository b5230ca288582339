#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>

namespace Corvalenta
{
// Round towards zero. A number beyond the range gives its nearest end, and not-a-number gives 0.
int ToInt(double number);
std::int64_t ToInt64(double number);

// Halves go to the even neighbor.
template <std::floating_point Number>
Number RoundHalfEven(Number number)
{
    return std::nearbyint(number);
}

inline int RoundToInt(double number)
{
    return ToInt(RoundHalfEven(number));
}
inline int FloorToInt(double number)
{
    return ToInt(std::floor(number));
}
inline int CeilToInt(double number)
{
    return ToInt(std::ceil(number));
}

// The number held within 0..1; not-a-number gives 0.
float Clamp01(float number);

// The share is held within 0..1; `glm::mix` goes beyond.
float Lerp(float from, float to, float share);

// The share at which `Lerp` gives the number, within 0..1; 0 if both ends are equal.
float InverseLerp(float from, float to, float number);

// Arrives exactly at `to`; a negative distance moves away from it.
float MoveTowards(float from, float to, float maxDistance);

// The number wrapped into 0..length, `length` excluded.
float Repeat(float number, float length);

// Goes from 0 up to `length`, back to 0, and so on, as the number grows.
float PingPong(float number, float length);

// How far one angle is from another, the short way round the circle: -180..180.
float DeltaAngle(float from, float to);
}

#include "Engine/Math/Noise.h"

#include "Engine/Math/Numbers.h"

#include <cstdint>

namespace Corvalenta
{
namespace
{
// Mixes the bits of both numbers. The factors are those of well-known hash functions.
std::uint32_t Hash(int x, int y)
{
    std::uint32_t hash = static_cast<std::uint32_t>(x) * 0x9E3779B1u ^ static_cast<std::uint32_t>(y) * 0x85EBCA77u;
    hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
    hash = (hash ^ hash >> 12) * 0x297A2D39u;
    return hash ^ hash >> 15;
}

// How far the point, seen from a corner, lies along that corner's random slope: one of eight directions of length 1.
float Slope(int cornerX, int cornerY, float x, float y)
{
    constexpr float Diagonal = 0.70710678f;
    const std::uint32_t hash = Hash(cornerX, cornerY);
    const float alongX = hash & 1 ? -x : x;
    const float alongY = hash & 2 ? -y : y;
    switch (hash >> 2 & 3)
    {
    case 0:
        return alongX;
    case 1:
        return alongY;
    default:
        return (alongX + alongY) * Diagonal;
    }
}

// From 0 to 1, level at both ends: no seams are seen between the squares.
float Fade(float t)
{
    return t * t * t * (t * (t * 6 - 15) + 10);
}
}

// At each corner of a grid of whole numbers the landscape has its middle height and a random slope. In a square between
// four corners, the heights to which their slopes lead are blended.
float Noise(float x, float y)
{
    const int left = FloorToInt(x);
    const int low = FloorToInt(y);
    const float u = x - std::floor(x);
    const float v = y - std::floor(y);
    // Neighbors are counted without a sign: at the end of the range they wrap instead of overflowing.
    const int right = static_cast<int>(static_cast<std::uint32_t>(left) + 1);
    const int high = static_cast<int>(static_cast<std::uint32_t>(low) + 1);

    const float lower = Lerp(Slope(left, low, u, v), Slope(right, low, u - 1, v), Fade(u));
    const float upper = Lerp(Slope(left, high, u, v - 1), Slope(right, high, u - 1, v - 1), Fade(u));
    constexpr float Highest = 0.70710678f; // in the middle of a square, if all four slopes rise towards it
    return Clamp01(0.5f + Lerp(lower, upper, Fade(v)) / (2 * Highest));
}
}

/*
 * Converts and formats numbers at a limited precision. The three functions ending in `ToPrecision`
 * scale the number up, drop the rest in their own direction and scale it down again.
 */
#include "Utils/Values/Precision.h"

#include "Engine/Math/Numbers.h"

#include <fmt/format.h>
#include <locale>

namespace Corvalenta::Utils
{
namespace
{
float PowerOfTen(int exponent)
{
    return static_cast<float>(std::pow(10.0, exponent));
}
}

int SecondsToMilliseconds(float seconds)
{
    return RoundToInt(seconds * 1000);
}

std::string AsPercentageString(float fraction)
{
    // Goes down for negative fractions too: -0.256 gives -26%.
    return fmt::format("{}%", FloorToInt(fraction * 100));
}

std::string AsPercentageString(float fraction, int decimals)
{
    return fmt::format(std::locale(), "{:L}%", RoundToPrecision(fraction * 100, decimals));
}

float RoundToPrecision(float number, int decimals)
{
    const float scale = PowerOfTen(decimals);
    // -1.29 with 1 decimal gives -1.2, where `FloorToPrecision` gives -1.3.
    return std::trunc(number * scale) / scale;
}

float FloorToPrecision(float number, int decimals)
{
    const float scale = PowerOfTen(decimals);
    return std::floor(number * scale) / scale;
}

float CeilToPrecision(float number, int decimals)
{
    const float scale = PowerOfTen(decimals);
    return std::ceil(number * scale) / scale;
}
}

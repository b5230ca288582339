/*
 * Looks up or extrapolates values that depend on a level, and rounds numbers up to a multiple.
 * Both interpolations let `LevelsBeyond` check the arguments first, and then either read the table
 * or continue from its last entry.
 */
#include "Utils/Values/LevelScaling.h"

#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace Corvalenta::Utils
{
namespace
{
// How many levels `level` is beyond the end of the table. 0 for levels in the table.
std::int64_t LevelsBeyond(std::span<const int> results, int level)
{
    if (results.empty() || level < 0)
    {
        throw std::out_of_range(fmt::format("Level {} of a table with {} levels", level, results.size()));
    }
    // With 5 entries, level 4 is the last in the table and gives 0, while level 6 gives 6 - 5 + 1
    // = 2.
    return std::max<std::int64_t>(0, level - std::ssize(results) + 1);
}
}

int CalculateResultFromPercentualInterpolation(std::span<const int> results, int level, float interpolationPercent)
{
    const std::int64_t levelsBeyond = LevelsBeyond(results, level);
    if (levelsBeyond == 0)
    {
        return results[level];
    }
    // The growth compounds: a last entry of 100 at 0.1 gives 100 * 1.1 * 1.1 = 121 two levels
    // beyond the table.
    const auto factor = static_cast<float>(std::pow(1 + interpolationPercent, levelsBeyond));
    return RoundToInt(factor * static_cast<float>(results.back()));
}

int CalculateResultFromConstantInterpolation(std::span<const int> results, int level, int interpolationConstant)
{
    const std::int64_t levelsBeyond = LevelsBeyond(results, level);
    if (levelsBeyond == 0)
    {
        return results[level];
    }
    // Rounded to single precision on purpose, so that prices in the games do not change.
    return RoundToInt(static_cast<float>(results.back() + interpolationConstant * levelsBeyond));
}

int CeilToNextMultiple(int number, int multiple)
{
    if (multiple == 0)
    {
        LogWarning("Multiple was 0, CeilToNextMultiple is not expecting 0 as multiple!");
        return 0;
    }
    // In 64 bits, the next multiple of a number close to the largest int does not overflow before
    // `ToInt`. For 7 and 5 the quotient is 1, and 1 * 5 is not 7, so the result is 2 * 5 = 10.
    const std::int64_t quotient = std::int64_t{number} / multiple;
    const bool isMultiple = quotient * multiple == number;
    return isMultiple ? number : ToInt(static_cast<double>((quotient + 1) * multiple));
}

int ScaleWithDifficulty(int health, int level)
{
    // Both divisions are between integers, so health grows in steps: level 25 adds 2 * 12 = 24.
    // Below level 10 the first factor is 0.
    const auto tens = static_cast<float>(level / 10);
    const auto pairs = static_cast<float>(level / 2);
    return FloorToInt(tens * pairs + static_cast<float>(health));
}
}

#pragma once

#include "Engine/Random/SubtractiveRandom.h"

#include <span>
#include <stdexcept>

// Functions that continue a table of prices or rewards beyond its last level. Results that do not fit into an int
// become the largest or smallest int, so that no price can turn negative.
namespace Corvalenta::Utils
{
// Levels count from 0. For levels in the table, returns their entry. Each further level is larger than the one before
// by `interpolationPercent` (0.1 is 10 %). An empty table or a negative level is an error.
int CalculateResultFromPercentualInterpolation(std::span<const int> results, int level, float interpolationPercent);
// Like `CalculateResultFromPercentualInterpolation`, but each level beyond the table is larger by a constant.
int CalculateResultFromConstantInterpolation(std::span<const int> results, int level, int interpolationConstant);

// For `multiple` 5, both 7 and 10 give 10. Negative numbers come out one multiple too high, unless they are multiples
// themselves: -7 gives 0. If `multiple` is 0, returns 0 and logs a warning.
int CeilToNextMultiple(int number, int multiple);

// The health at `level` of a block that begins with `health`. It grows from level 10 on, faster and faster.
int ScaleWithDifficulty(int health, int level);

// The same seed always picks the same element of the same list.
template <class List>
const auto& PickRandomDeterministically(const List& list, int seed)
{
    if (std::empty(list))
    {
        throw std::out_of_range("There is nothing to pick from");
    }
    return list[SubtractiveRandom(seed).Int(0, static_cast<int>(std::size(list)))];
}
}

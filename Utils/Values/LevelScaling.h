#pragma once

#include "Engine/Random/SubtractiveRandom.h"

#include <span>
#include <stdexcept>

// How games stretch authored tables beyond their last level. Results beyond the range of int stay at its nearest end:
// no price or reward may turn negative.
namespace Corvalenta::Utils
{
// Listed levels, counted from 0, are returned as authored; each further one grows by `interpolationPercent` (0.1 is
// 10 %) of the one before. An empty table is an error, and so is a negative level.
int CalculateResultFromPercentualInterpolation(std::span<const int> results, int level, float interpolationPercent);
// The same, growing by a constant.
int CalculateResultFromConstantInterpolation(std::span<const int> results, int level, int interpolationConstant);

// 7 and 5 give 10, 10 and 5 give 10. A multiple of 0 gives 0 and a warning.
int CeilToNextMultiple(int number, int multiple);

// The health of a block at a level.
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

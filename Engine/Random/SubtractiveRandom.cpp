/*
 * Derives a repeatable sequence from a seed by subtracting entries of a ring of 55 values, which
 * the constructor fills and `Draw` renews one at a time. Positions run from 1 to 55; index 0 stays
 * unused.
 */
#include "Engine/Random/SubtractiveRandom.h"

#include <cstdlib>

namespace Corvalenta
{
namespace
{
// These numbers, and those in the constructor, define the sequence.
constexpr int32_t Modulus = 2147483647;
constexpr int32_t SeedBase = 161803398;
constexpr int Count = 55;

// Large seeds leave the range of 32 bits; the sequence is defined to go on from the other end.
int32_t Subtract(int32_t a, int32_t b)
{
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

int32_t SubtractModulo(int32_t a, int32_t b)
{
    const int32_t difference = Subtract(a, b);
    return difference < 0 ? difference + Modulus : difference;
}

int Advance(int index)
{
    return index == Count ? 1 : index + 1;
}
}

SubtractiveRandom::SubtractiveRandom(int32_t seed)
{
    // The absolute value of INT32_MIN does not fit. Seeds 5 and -5 give the same sequence.
    int32_t previous = SeedBase - (seed == INT32_MIN ? Modulus : std::abs(seed));
    _values[Count] = previous;
    int32_t current = 1;
    for (int i = 1; i < Count; ++i)
    {
        // As 21 and 55 share no factor, this visits each index from 1 to 54 once: 21, 42, 8 and so
        // on.
        int32_t& value = _values[21 * i % Count];
        value = current;
        current = SubtractModulo(previous, current);
        previous = value;
    }
    for (int round = 0; round < 4; ++round)
    {
        for (int i = 1; i <= Count; ++i)
        {
            _values[i] = SubtractModulo(_values[i], _values[1 + (i + 30) % Count]);
        }
    }
}

int32_t SubtractiveRandom::Draw()
{
    _drawn = Advance(_drawn);
    _subtracted = Advance(_subtracted);
    int32_t result = Subtract(_values[_drawn], _values[_subtracted]);
    // Keeps `Unit` below 1.
    if (result == Modulus)
    {
        --result;
    }
    if (result < 0)
    {
        result += Modulus;
    }
    return _values[_drawn] = result;
}

double SubtractiveRandom::Unit()
{
    return Draw() * (1.0 / Modulus);
}

int32_t SubtractiveRandom::Int(int32_t from, int32_t to)
{
    // From 10 to 13, a unit of 0.5 gives 1.5, cut to 1, and so 11.
    return static_cast<int32_t>(Unit() * (static_cast<double>(to) - from)) + from;
}
}

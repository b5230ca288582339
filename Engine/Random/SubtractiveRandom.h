#pragma once

#include <array>
#include <cstdint>

namespace Corvalenta
{
// The published subtractive generator over 55 values. Players' levels are chosen by its exact sequence,
// so that everybody plays the same road at the same level: never change what it yields.
class SubtractiveRandom
{
public:
    explicit SubtractiveRandom(int32_t seed);

    // 0 up to, not including, 2147483647.
    int32_t Draw();
    // 0 included, 1 excluded.
    double Unit();
    // `to` excluded, and at most 2147483647 away from `from`.
    int32_t Int(int32_t from, int32_t to);

private:
    std::array<int32_t, 56> _values{}; // the first is never used
    int _next = 0;
    int _subtracted = 21;
};
}

#pragma once

#include <array>
#include <cstdint>

namespace Corvalenta
{
// A variant of Knuth's subtractive generator, over 55 values. Players' levels are chosen by its sequence, so that
// everybody gets the same road at the same level. Never change what it returns.
class SubtractiveRandom
{
public:
    explicit SubtractiveRandom(int32_t seed);

    // A number from 0 to 2147483646.
    int32_t Draw();
    // A number from 0 to 1; 1 itself is excluded.
    double Unit();
    // A number from `from` to `to`; `to` itself is excluded. The two may be at most 2147483647 apart.
    int32_t Int(int32_t from, int32_t to);

private:
    std::array<int32_t, 56> _values{}; // the first one is never used, because the published algorithm counts from 1
    // Indices into `_values`. `Draw` moves both on before it uses them.
    int _drawn = 0;
    int _subtracted = 21;
};
}

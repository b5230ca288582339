#pragma once

#include <array>
#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// The plan of a generated level. The same arguments must always give the same stack, because players know the levels.
// So never change the number or order of the random draws.
struct GeneratedStack
{
    enum Kind
    {
        RingA,
        RingB,  // a little harder, in the lower half of some levels
        AltRing // mostly hard, appears now and then
    };

    // For each kind of ring, which of its slots are soft.
    std::array<std::vector<bool>, 3> Patterns;
    // The kinds of all rings, from the top down.
    std::vector<Kind> Rings;
};

GeneratedStack GenerateStack(int levelIndex, int stackHeight, int segmentsPerRing);
}

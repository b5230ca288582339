#pragma once

#include <array>
#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// What a generated level consists of. The same arguments give the same stack to everybody: never change the draws.
struct GeneratedStack
{
    enum Kind
    {
        RingA,
        RingB,  // a little harder, for the lower half
        AltRing // mostly hard, now and then
    };

    // By kind: which slots are soft.
    std::array<std::vector<bool>, 3> Patterns;
    // From the top down.
    std::vector<Kind> Rings;
};

GeneratedStack GenerateStack(int levelIndex, int stackHeight, int segmentsPerRing);
}

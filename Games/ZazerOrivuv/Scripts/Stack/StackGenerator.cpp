#include "Games/ZazerOrivuv/Scripts/Stack/StackGenerator.h"

#include "Engine/Random/SubtractiveRandom.h"

#include <cstdint>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// Draws which slots of a ring are soft. `difficulty` is the chance that a slot is hard, but at least one is always
// soft. With `startWithSoftSegment`, slot 1 is soft; without it, the last slot is soft more often than the others.
std::vector<bool> DrawPattern(SubtractiveRandom& random, int slotCount, double difficulty, bool startWithSoftSegment)
{
    const int lastChance = static_cast<int>(slotCount / 2.5);
    std::vector<bool> slots;
    bool hasSoft = false;
    for (int slot = 0; slot < slotCount; ++slot)
    {
        const double draw = random.Unit();
        const bool isSoft = (slot == 1 && startWithSoftSegment) || draw > difficulty ||
                            (!hasSoft && slot == lastChance) ||
                            (!startWithSoftSegment && slot == slotCount - 1 && random.Unit() > 0.3);
        slots.push_back(isSoft);
        hasSoft = hasSoft || isSoft;
    }
    return slots;
}
}

GeneratedStack GenerateStack(int levelIndex, int stackHeight, int segmentsPerRing)
{
    // Multiply unsigned, because the product overflows at very high levels.
    SubtractiveRandom random{static_cast<std::int32_t>(static_cast<std::uint32_t>(levelIndex) * 666u)};
    constexpr bool startWithSoftSegment = true;
    GeneratedStack stack;
    stack.Patterns[GeneratedStack::RingA] = DrawPattern(random, segmentsPerRing, 0.5, startWithSoftSegment);
    stack.Patterns[GeneratedStack::RingB] = DrawPattern(random, segmentsPerRing, 0.6, !startWithSoftSegment);
    stack.Patterns[GeneratedStack::AltRing] = DrawPattern(random, segmentsPerRing, 0.8, !startWithSoftSegment);
    const bool usesRingB = random.Unit() > 0.5;

    int altCount = 0;
    for (int ring = 0; ring < stackHeight; ++ring)
    {
        const bool isOverdue = (ring == 10 && altCount == 0) || (ring == 40 && altCount <= 1);
        if (random.Unit() < 0.05 || isOverdue)
        {
            stack.Rings.push_back(GeneratedStack::AltRing);
            ++altCount;
        }
        else
        {
            stack.Rings.push_back(usesRingB && ring > stackHeight * 0.5 ? GeneratedStack::RingB
                                                                        : GeneratedStack::RingA);
        }
    }
    return stack;
}
}

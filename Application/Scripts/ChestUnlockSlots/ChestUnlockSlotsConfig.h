#pragma once

#include "Engine/Time/TimeSpan.h"

#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// What holds for all chests of a type.
struct SingleSlotConfig
{
    std::string ChestType;
    // In gems, for as long as it is not free.
    int ChestUnlockCost = 30;
    int SecondsToUnlockChest = 3600;

    void Fields(FieldVisitor& visit);
};

struct ChestUnlockSlotsConfig
{
    static constexpr int NoPrice = std::numeric_limits<int>::max();

    int SecondsReducedByAd = 1800;
    // Also when exactly so many are left.
    int FreeWhenLessThanSecondsLeft = 300;
    // One for each type of chest, not for each slot.
    std::vector<SingleSlotConfig> Slots;

    // Null for a type without an entry, which nobody can pay for and which takes very long.
    const SingleSlotConfig* FindSlot(std::string_view configType) const;
    int PriceOf(std::string_view configType) const;
    TimeSpan UnlockTimeOf(std::string_view configType) const;

    void Fields(FieldVisitor& visit);
};
}

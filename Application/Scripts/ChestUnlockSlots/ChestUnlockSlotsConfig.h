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
// The price and the waiting time of all chests of one type.
struct SingleSlotConfig
{
    std::string ChestType;
    // The price in gems for opening a chest that is not free yet.
    int ChestUnlockCost = 30;
    int SecondsToUnlockChest = 3600;

    void Fields(FieldVisitor& visit);
};

struct ChestUnlockSlotsConfig
{
    // The price of chests that cannot be paid for.
    static constexpr int NoPrice = std::numeric_limits<int>::max();

    int SecondsReducedByAd = 1800;
    // A chest is free once its timer has this many seconds left, or fewer. One that takes no longer than that is free
    // before its timer is started.
    int FreeWhenLessThanSecondsLeft = 300;
    // One entry for each type of chest, not for each slot.
    std::vector<SingleSlotConfig> Slots;

    // Null if there is no entry for this type. Such chests cannot be paid for, and take nearly three hours to open.
    const SingleSlotConfig* FindSlot(std::string_view configType) const;
    int PriceOf(std::string_view configType) const;
    TimeSpan UnlockTimeOf(std::string_view configType) const;

    void Fields(FieldVisitor& visit);
};
}

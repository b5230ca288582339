/*
 * Looks up the price and waiting time of a chest by the name of its type, with a fallback for
 * types that have no entry.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsConfig.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// 10000 seconds are 2 hours, 46 minutes and 40 seconds.
constexpr int SecondsForUnknownType = 10000;
}

FIELDS(SingleSlotConfig, ChestType, ChestUnlockCost, SecondsToUnlockChest)
FIELDS(ChestUnlockSlotsConfig, SecondsReducedByAd, FreeWhenLessThanSecondsLeft, Slots)
REGISTER(ChestUnlockSlotsConfig)

const SingleSlotConfig* ChestUnlockSlotsConfig::FindSlot(std::string_view configType) const
{
    // The name must match exactly. If two entries have the same type, the first one counts.
    const auto slot = std::ranges::find(Slots, configType, &SingleSlotConfig::ChestType);
    return slot != Slots.end() ? &*slot : nullptr;
}

int ChestUnlockSlotsConfig::PriceOf(std::string_view configType) const
{
    const SingleSlotConfig* const slot = FindSlot(configType);
    // `NoPrice` is the largest int, so it must not be added to.
    return slot ? slot->ChestUnlockCost : NoPrice;
}

TimeSpan ChestUnlockSlotsConfig::UnlockTimeOf(std::string_view configType) const
{
    const SingleSlotConfig* const slot = FindSlot(configType);
    return TimeSpan::FromSeconds(slot ? slot->SecondsToUnlockChest : SecondsForUnknownType);
}
}

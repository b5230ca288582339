#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;
struct ChestId;

struct ChestUnlockDataSaveState
{
    UnknownFields Unknown;
    // Empty until the player starts the chest's timer.
    std::optional<DateTime> EndTimeUtc;
    int DurationInSeconds = 0;
    std::string Config; // one of `ChestConfigTypes`
    std::string Guid;
    // Whether the player has seen the chest arrive in its slot.
    bool HasSlotBeenSeen = false;

    void Fields(FieldVisitor& visit);
};

struct ChestUnlockSlotSaveState
{
    UnknownFields Unknown;
    // Empty if the slot holds no chest.
    std::optional<ChestUnlockDataSaveState> Data;

    bool Holds(const ChestId& chest) const;

    void Fields(FieldVisitor& visit);
};

struct ChestUnlocksSaveState
{
    static constexpr std::size_t MinSlotCount = 3;

    UnknownFields Unknown;
    Lazy<std::vector<ChestUnlockSlotSaveState>> ChestUnlockSlots;
    int TutorialChestsGiven = 0;

    void Fields(FieldVisitor& visit);
    // Adds empty slots if the record has fewer than `MinSlotCount`.
    static ChestUnlocksSaveState& In(ApplicationSaveState& state);
};
}

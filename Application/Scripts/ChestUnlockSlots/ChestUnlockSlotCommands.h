#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"

#include <string>

// Those that do not find their chest, or no room for it, refuse with a warning.
namespace Corvalenta::Application
{
// Like every other one, it sees to it that there are enough slots.
struct EvaluateUnlockSlotsSaveStateCommand
{
    void Execute(ChestUnlocksSaveState& record) const {}
};

struct IncreaseTutorialChestsGiven
{
    void Execute(ChestUnlocksSaveState& record) const;
};

struct OccupyFirstAvailableSlotSaveStateCommand
{
    ChestId Chest;
    std::string ConfigType;
    TimeSpan Duration;

    bool Execute(ChestUnlocksSaveState& record) const;
};

struct StartTimeOnSlotSaveStateCommand
{
    ChestId Chest;
    UtcTime EndTime;

    bool Execute(ChestUnlocksSaveState& record) const;
};

struct ReduceDurationAfterAdWatched
{
    ChestId Chest;
    TimeSpan Reduction;

    bool Execute(ChestUnlocksSaveState& record) const;
};

struct MarkSlotAsBeingSeenSaveStateCommand
{
    ChestId Chest;

    bool Execute(ChestUnlocksSaveState& record) const;
};

struct FreeSlotSaveStateCommand
{
    ChestId Chest;

    bool Execute(ChestUnlocksSaveState& record) const;
};
}

#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"

#include <string>

// The commands that name a chest refuse with a warning if it is in no slot, or if no slot is free for it.
namespace Corvalenta::Application
{
// Only makes sure that the record has enough slots. `ChestUnlocksSaveState::In` does that for every command, so this
// one has nothing else to do.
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

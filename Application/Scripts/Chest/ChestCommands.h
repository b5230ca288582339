#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Utils/Values/Permille.h"

#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// Adds the chest to the pending ones: those that the player has gained, but not yet opened or put into a slot.
struct SaveRewardChestCommand
{
    RewardChest Chest;

    bool Execute(ApplicationSaveState& state) const;
};

struct RemoveRewardChestCommand
{
    ChestId Chest;

    bool Execute(ApplicationSaveState& state) const;
};

struct SaveChestProgressionCommand
{
    std::string Id;
    Utils::Permille Progress;

    void Execute(ApplicationSaveState& state) const;
};

// Gives a new id to each chest, pending or in a slot, whose saved id cannot be read. No command could find such a chest
// to remove it, and the player could open it again at every start.
struct RenewUnreadableChestIdsCommand
{
    static bool IsNeeded(const ApplicationSaveState& state);

    void Execute(ApplicationSaveState& state) const;
};
}

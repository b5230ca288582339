#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Utils/Values/Permille.h"

#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// Makes it pending.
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

// Gives a new id to every chest, pending or in a slot, whose id cannot be read. No command would find such a chest to
// take it away, so it could be opened at every start.
struct RenewUnreadableChestIdsCommand
{
    static bool IsNeeded(const ApplicationSaveState& state);

    void Execute(ApplicationSaveState& state) const;
};
}

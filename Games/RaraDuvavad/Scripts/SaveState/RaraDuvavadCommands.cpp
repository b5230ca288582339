/*
 * Applies each change of the game's progress to the save record. A level's trees, logs and
 * power-ups collect in lists while it is played, its sold logs become builder wood when building
 * begins, and completing the level clears them for the next one. Counts are added with saturation,
 * so they stop at the limit instead of overflowing.
 */
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"

#include "Engine/Fields/Lazy.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// Returns null for a tree that has no entry. The pointer leads into the list, so it must not be
// kept across an insertion.
RaraDuvavadTreeSaveState* EditTree(RaraDuvavadSaveState& record, TreeId id)
{
    auto& trees = record.Trees.Edit();
    const auto tree = std::ranges::find(trees, id.Value, &RaraDuvavadTreeSaveState::TreeId);
    return tree != trees.end() ? &*tree : nullptr;
}

template <class List>
void Empty(Lazy<List>& list)
{
    // Edit also works on a list that doesn't exist yet, so this check avoids touching one with
    // nothing to clear.
    if (list.Exists())
    {
        list.Edit().clear();
    }
}
}

void SetTreeHealthRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    if (auto* const tree = EditTree(record, Tree))
    {
        tree->RemainingHealth = RemainingHealth;
    }
    else
    {
        record.Trees.Edit().push_back({.TreeId = Tree.Value, .RemainingHealth = RemainingHealth});
    }
}

void SpawnLogRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    // A tree without an entry is ignored, so its health has to be stored before its logs.
    if (auto* const tree = EditTree(record, Tree))
    {
        if (!tree->Logs)
        {
            // Set with the first log only; later logs raise the amount and keep this type.
            tree->Logs = {.TreeTypeIndex = Type.Index};
        }
        tree->Logs->Amount = Utils::AddSaturated(tree->Logs->Amount, 1);
    }
}

void CollectLogRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    if (auto* const tree = EditTree(record, Tree); tree && tree->Logs && tree->Logs->Amount > 0)
    {
        --tree->Logs->Amount;
    }
    // The log counts as collected even if the tree has no entry or no logs left.
    record.CollectedLogsTreeTypeIndexes.Edit().push_back(Type.Index);
}

void SpawnPowerUpRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    record.SpawnedPowerUps.Edit().push_back({Guid, Position.x, Position.y, Position.z, static_cast<int>(Type)});
}

void RemovePowerUpRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    if (record.SpawnedPowerUps.Exists())
    {
        std::erase_if(record.SpawnedPowerUps.Edit(), [this](const auto& powerUp) { return powerUp.Guid == Guid; });
    }
}

void UpdateTrackedLevelRaraDuvavadCommand::Execute(RaraDuvavadSaveState& record) const
{
    // Equal counts mark the current level's start as reported.
    record.TrackedLevelCount = record.CompletedLevelCount;
    record.CurrentLevelStartDate = UtcNow;
}

void EnterBuildingModeCommand::Execute(RaraDuvavadSaveState& record) const
{
    record.CurrentLevelPhase = RaraDuvavadSaveState::BuildingPhase;
    record.BuilderWoodAmount = Utils::AddSaturated(record.BuilderWoodAmount, record.CurrentLevelSoldLogs);
}

void StoreBuilderModeDataCommand::Execute(RaraDuvavadSaveState& record) const
{
    record.SerializedBuilderModeData = SerializeBuildings(Data);
    record.BuilderWoodAmount = WoodAmount;
}

void CompleteBuildingModeCommand::Execute(RaraDuvavadSaveState& record) const
{
    record.CurrentLevelPhase = RaraDuvavadSaveState::EditingPhase;
}

void CompleteRaraDuvavadLevelCommand::Execute(RaraDuvavadSaveState& record) const
{
    record.CompletedLevelCount = Utils::AddSaturated(record.CompletedLevelCount, 1);
    Empty(record.Trees);
    Empty(record.CollectedLogsTreeTypeIndexes);
    Empty(record.SpawnedPowerUps);
    // These logs were already added to BuilderWoodAmount by EnterBuildingModeCommand.
    record.CurrentLevelSoldLogs = 0;
    record.CurrentLevelPhase = RaraDuvavadSaveState::ChoppingPhase;
    record.IsLevelRewardPaid = false;
    if (IsUpdatingReferenceStrength)
    {
        // Copies the strength reached so far; between such updates the reference stays behind
        // while the strength level may change.
        record.StrengthLevelIndexReference = record.StrengthLevelIndex;
    }
    if (IsIncreasingSeasonIndex)
    {
        record.LevelSeasonIndex = Utils::AddSaturated(record.LevelSeasonIndex, 1);
    }
}
}

/*
 * Changes the chest records in the save state: pending chests, progress towards the next chest,
 * and ids that cannot be read. Chests are matched by the text of their id, so adding and removing
 * both go through `ChestId::ToString`. The repair covers pending chests and unlock slots alike.
 */
#include "Application/Scripts/Chest/ChestCommands.h"

#include "Application/Scripts/Chest/ChestProgression.h"
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Commands compare ids as texts. So an id is also unreadable if it is written in another way than it was read.
bool IsUnreadable(const std::string& id)
{
    // The id is read and written again. If the result differs in even one character, a removal
    // that compares with the rewritten text would miss the record.
    return id.empty() || ChestId::FromText(id).ToString() != id;
}

bool HasUnreadableId(const ChestUnlockSlotSaveState& slot)
{
    // A slot without data holds no id, so there is nothing to repair.
    return slot.Data && IsUnreadable(slot.Data->Guid);
}

void Renew(std::string& id)
{
    // The warning comes before the assignment, since the old id is lost after it.
    LogWarning("The chest with the unreadable id '{}' gets a new one.", id);
    id = ChestId::New().ToString();
}
}

bool SaveRewardChestCommand::Execute(ApplicationSaveState& state) const
{
    // An invalid id is refused before the state is touched.
    if (!Chest.Id.Guid.IsValid())
    {
        LogWarning("Unable to save reward chest: The given chest has no valid Chest id.");
        return false;
    }
    ChestSaveState& saved = state.RewardChests.Edit().emplace_back();
    saved.Guid = Chest.Id.ToString();
    saved.ConfigType = Chest.ConfigType;
    return true;
}

bool RemoveRewardChestCommand::Execute(ApplicationSaveState& state) const
{
    if (!Chest.Guid.IsValid())
    {
        LogWarning("Unable to remove reward chest: The given chest id is not valid.");
        return false;
    }
    // Without a saved list there is nothing to erase, and the command still returns true, as it
    // does when no id matches.
    if (state.RewardChests.Exists())
    {
        std::erase_if(state.RewardChests.Edit(),
                      [id = Chest.ToString()](const ChestSaveState& saved) { return saved.Guid == id; });
    }
    return true;
}

void SaveChestProgressionCommand::Execute(ApplicationSaveState& state) const
{
    auto& progressions = state.ChestProgressions.Edit();
    const auto found = std::ranges::find(progressions, Id, &ChestProgression::Id);
    // Updates the record with this id, or appends one. If "games" stands at 300 and 450 comes in,
    // the same record then holds 450.
    ChestProgression& progression = found != progressions.end() ? *found : progressions.emplace_back();
    // Needed for a record that was just appended, whose id is still empty.
    progression.Id = Id;
    progression.ProgressPermilles = Progress.Permilles;
}

bool RenewUnreadableChestIdsCommand::IsNeeded(const ApplicationSaveState& state)
{
    // Looks at the same two lists as `Execute`, with the same tests, but without editing the
    // state.
    return std::ranges::any_of(*state.RewardChests, IsUnreadable, &ChestSaveState::Guid) ||
           std::ranges::any_of(*state.ChestUnlocks->ChestUnlockSlots, HasUnreadableId);
}

void RenewUnreadableChestIdsCommand::Execute(ApplicationSaveState& state) const
{
    for (ChestSaveState& chest : state.RewardChests.Edit())
    {
        if (IsUnreadable(chest.Guid))
        {
            Renew(chest.Guid);
        }
    }
    for (ChestUnlockSlotSaveState& slot : ChestUnlocksSaveState::In(state).ChestUnlockSlots.Edit())
    {
        if (HasUnreadableId(slot))
        {
            // `Data` can be dereferenced here because `HasUnreadableId` is true only for a slot
            // that has data.
            Renew(slot.Data->Guid);
        }
    }
}
}

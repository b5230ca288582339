/*
 * Reads and changes the saved town: resources, building levels and blocks. The commands get the
 * record from their caller and write through Edit(), while the plain reads leave it as it is.
 * Additions saturate, so a huge amount stops at the limit of int instead of wrapping round.
 */
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerConstants.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::ZiviVevuzer
{
using Utils::AddSaturated;

FIELDS(ZiviVevuzerBlockData, Coordinates, Name)
FIELDS(ZiviVevuzerSaveState, Resources, Blocks, BuildingLevels, Unknown)

int ZiviVevuzerSaveState::ResourceCountFor(const ResourceType& type) const
{
    const auto entry = Resources->find(type.Identifier());
    return entry != Resources->end() ? std::max(entry->second, 0) : 0;
}

std::map<std::string, int> ZiviVevuzerSaveState::GetBuildingLevels() const
{
    // Works on a copy, so correcting negative levels doesn't alter the saved record.
    std::map<std::string, int> levels = *BuildingLevels;
    for (auto& [name, level] : levels)
    {
        level = std::max(level, 0);
    }
    return levels;
}

void AddResourceSaveStateCommand::Execute(ZiviVevuzerSaveState& record) const
{
    const int sum = AddSaturated(record.ResourceCountFor(ResourceToAdd), Amount);
    record.Resources.Edit()[ResourceToAdd.Identifier()] = sum;
}

bool SubstractResourceSaveStateCommand::Execute(ZiviVevuzerSaveState& record) const
{
    const int owned = record.ResourceCountFor(ResourceToSubstract);
    // The entry is checked separately because a missing one counts as 0, which would be enough for
    // a price of 0.
    const bool canPay = record.Resources->contains(ResourceToSubstract.Identifier()) && owned >= Amount;
    if (canPay)
    {
        record.Resources.Edit()[ResourceToSubstract.Identifier()] = AddSaturated(owned, -Amount);
    }
    return canPay;
}

void IncreaseBuildingLevelCommand::Execute(ZiviVevuzerSaveState& record) const
{
    // A missing kind is inserted with level 0, so its first increase gives 1. A damaged -3 also
    // becomes 1.
    int& level = record.BuildingLevels.Edit()[BuildingId];
    level = AddSaturated(std::max(level, 0), 1);
}

const ZiviVevuzerSaveState& GetZiviVevuzerSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<ZiviVevuzerSaveState>(ZiviVevuzerConstants::GAME_ID);
}
}

/*
 * Keeps the player's progress in this game and defines the commands that change it. Callers read
 * the record through `GetGameSaveState` and change it by passing a command to the save state
 * controller. Level and attempt are stored as indices from 0, and only `Attempt` turns them into
 * numbers from 1. Counters grow with `AddSaturated`, so at the largest value they stay there
 * instead of overflowing.
 */
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
using Utils::AddSaturated;
using Utils::SavedCount;

FIELDS(RiviRuzozuSaveState, CurrentLevelIndex, As<SavedCount>(CurrentAttemptIndex), MoveSpeedLevel,
       As<SavedCount>(MoveSpeedBoostCount), As<SavedCount>(AttackSpeedBoostCount), Unknown)

LevelAttempt RiviRuzozuSaveState::Attempt() const
{
    // After two losses on the first level the indices are 0 and 2, which gives level 1 and attempt
    // 3.
    return {AddSaturated(CurrentLevelIndex, 1), AddSaturated(CurrentAttemptIndex, 1)};
}

int RiviRuzozuSaveState::GetUpgradeLevel(UpgradeType type) const
{
    // Only the move speed has a saved level. Any other type counts as level 1.
    return type == UpgradeType::MoveSpeed ? MoveSpeedLevel : 1;
}

int RiviRuzozuSaveState::GetBoostUsageCount(UpgradeType type) const
{
    switch (type)
    {
    case UpgradeType::MoveSpeed:
        return MoveSpeedBoostCount;
    case UpgradeType::AttackSpeed:
        return AttackSpeedBoostCount;
    }
    // Reached only by a type without a case above.
    return 0;
}

void LevelUpCommand::Execute(RiviRuzozuSaveState& record) const
{
    record.CurrentLevelIndex = AddSaturated(record.CurrentLevelIndex, 1);
    // Attempts count per level. Indices 4 and 2 become 5 and 0, so the next level starts with
    // attempt 1.
    record.CurrentAttemptIndex = 0;
}

void LevelFailCommand::Execute(RiviRuzozuSaveState& record) const
{
    record.CurrentAttemptIndex = AddSaturated(record.CurrentAttemptIndex, 1);
}

void UpgradeCommand::Execute(RiviRuzozuSaveState& record) const
{
    if (Type == UpgradeType::MoveSpeed)
    {
        // A saved level below 1 is lifted to 1 first, so that the upgrade has an effect: 0 and -3
        // both become 2, as 1 does, while 3 becomes 4.
        record.MoveSpeedLevel = AddSaturated(std::max(record.MoveSpeedLevel, 1), 1);
    }
    else
    {
        LogError("Upgrading {} failed, not implemented", EnumName(Type));
    }
}

void BoostCommand::Execute(RiviRuzozuSaveState& record) const
{
    switch (Type)
    {
    case UpgradeType::MoveSpeed:
        record.MoveSpeedBoostCount = AddSaturated(record.MoveSpeedBoostCount, 1);
        return;
    case UpgradeType::AttackSpeed:
        record.AttackSpeedBoostCount = AddSaturated(record.AttackSpeedBoostCount, 1);
        return;
    }
    // The cases above return instead of breaking, so only a type without a counter gets here, and
    // the record stays as it was.
    LogError("Saving boost usage {} failed, not implemented", EnumName(Type));
}

const RiviRuzozuSaveState& GetGameSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<RiviRuzozuSaveState>(RiviRuzozuConstants::GAME_ID);
}
}

/*
 * Describes how the game's progress is stored, counts the matches that have ended, and fetches the
 * record by the game's id.
 */
#include "Games/RoziRuriz/Scripts/RoziRurizSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/RoziRuriz/Scripts/RoziRurizConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::RoziRuriz
{
FIELDS(RoziRurizSaveState, As<Utils::SavedCount>(Attempt), Unknown)

void IncreaseRoziRurizLevelCommand::Execute(RoziRurizSaveState& record) const
{
    // Stays at the largest `int` instead of overflowing: 4 becomes 5, but the maximum remains as
    // it is.
    record.Attempt = Utils::AddSaturated(record.Attempt, 1);
}

const RoziRurizSaveState& GetGameSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<RoziRurizSaveState>(RoziRurizConstants::GAME_ID);
}
}

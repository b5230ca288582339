/*
 * Lists the fields that are saved for this game and reads them under the game's id. Progress
 * changes through two commands, each of which raises one counter by 1.
 */
#include "Games/RozIderuvu/Scripts/RozIderuvuSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::RozIderuvu
{
FIELDS(RozIderuvuSaveState, As<Utils::SavedCount>(Attempt), As<Utils::SavedCount>(Level), Unknown)

void IncreaseRozIderuvuAttemptCommand::Execute(RozIderuvuSaveState& record) const
{
    // Stays at the largest `int` once it is reached, since a plain addition would overflow there.
    record.Attempt = Utils::AddSaturated(record.Attempt, 1);
}

void IncreaseRozIderuvuLevelCommand::Execute(RozIderuvuSaveState& record) const
{
    record.Level = Utils::AddSaturated(record.Level, 1);
}

const RozIderuvuSaveState& GetGameSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<RozIderuvuSaveState>(RozIderuvuConstants::GAME_ID);
}
}

/*
 * Advances the progress of this game and turns level indices into visible numbers. The commands
 * change a record that is handed to them, and every sum saturates, so a huge count stays at its
 * limit instead of overflowing.
 */
#include "Games/ZazerOrivuv/Scripts/SaveState/ZazerOrivuvSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::ZazerOrivuv
{
using Utils::AddSaturated;

FIELDS(ZazerOrivuvSaveState, As<Utils::SavedCount>(CurrentLevelIndex), As<Utils::SavedCount>(AttemptCount), Unknown)

void IncreaseAttemptCount::Execute(ZazerOrivuvSaveState& record) const
{
    record.AttemptCount = AddSaturated(record.AttemptCount, 1);
}

void IncreaseZazerOrivuvLevelCommand::Execute(ZazerOrivuvSaveState& record) const
{
    record.CurrentLevelIndex = AddSaturated(record.CurrentLevelIndex, 1);
    // The attempts belong to the level just left, so the new one starts from none.
    record.AttemptCount = 0;
}

const ZazerOrivuvSaveState& GetZazerOrivuvSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<ZazerOrivuvSaveState>(ZazerOrivuvConstants::GAME_ID);
}

int LevelNumber(int levelIndex)
{
    return AddSaturated(levelIndex, 1);
}

// For index 0 this is 2, since that level itself is shown as 1.
int NextLevelNumber(int levelIndex)
{
    return AddSaturated(levelIndex, 2);
}
}

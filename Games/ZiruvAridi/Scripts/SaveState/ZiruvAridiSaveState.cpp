/*
 * Defines how the game's saved progress is read and written, and the commands that change it.
 * `GetZiruvAridiSaveState` hands out the record as const, so changes go through a command's
 * `Execute`. Counts grow by a saturating addition, which stops at the limit instead of
 * overflowing.
 */
#include "Games/ZiruvAridi/Scripts/SaveState/ZiruvAridiSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Json.h"
#include "Games/ZiruvAridi/Scripts/ZiruvAridiConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
using Utils::AddSaturated;
using Utils::SavedCount;

namespace
{
// A level is at least 1 when read: a saved 0 becomes 1, and the next upgrade leads to 2.
struct SavedLevel
{
    static Json Write(int level) { return Json(level); }
    static int Read(const Json& json) { return std::max(SavedCount::Read(json), 1); }
};
}

FIELDS(ZiruvAridiSaveState, CurrentWorld, CurrentLevel, HasShownTutorial, As<SavedCount>(TotalWonLevelsCount),
       As<SavedCount>(CurrentLevelAttemptCount), As<SavedLevel>(GliderLevel), HasUsedBoost, Unknown)

void StartZiruvAridiLevelCommand::Execute(ZiruvAridiSaveState& record) const
{
    record.CurrentLevelAttemptCount = AddSaturated(record.CurrentLevelAttemptCount, 1);
}

void WinZiruvAridiLevelCommand::Execute(ZiruvAridiSaveState& record) const
{
    record.TotalWonLevelsCount = AddSaturated(record.TotalWonLevelsCount, 1);
    // The count covers the starts since the last win: three starts give 3, and winning then
    // returns it to 0.
    record.CurrentLevelAttemptCount = 0;
}

void UpdateLevelCommand::Execute(ZiruvAridiSaveState& record) const
{
    record.CurrentWorld = World;
    record.CurrentLevel = Track;
}

void UpgradeGliderCommand::Execute(ZiruvAridiSaveState& record) const
{
    record.GliderLevel = AddSaturated(record.GliderLevel, 1);
}

const ZiruvAridiSaveState& GetZiruvAridiSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<ZiruvAridiSaveState>(ZiruvAridiConstants::GAME_ID);
}
}

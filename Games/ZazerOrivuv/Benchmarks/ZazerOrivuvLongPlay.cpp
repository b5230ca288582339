/*
 * Derives the standing of a long play from the saved record.
 */
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/LongPlay.h"
#include "Games/ZazerOrivuv/Scripts/SaveState/ZazerOrivuvSaveState.h"

#include <algorithm>

namespace Corvalenta::ZazerOrivuv
{
LONG_PLAY(ZazerOrivuv)
{
    const ZazerOrivuvSaveState& record =
        GetZazerOrivuvSaveState(Application::ApplicationServices().Resolve<Application::ISaveStateController>());
    standing.Level = LevelNumber(record.CurrentLevelIndex);
    standing.Wins = record.CurrentLevelIndex;
    // Each further attempt at a level means that the one before was lost.
    static int attempts = record.AttemptCount;
    // From 1 attempt to 2 adds a loss. From 0 to 1 adds none, as that is the first attempt, and
    // neither does a fall back to 1 at a new level.
    standing.Losses += record.AttemptCount > std::max(attempts, 1);
    attempts = record.AttemptCount;
}
}

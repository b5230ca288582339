/*
 * Lists the fields of the save structures for the field system and answers simple questions about
 * the record. Counts are passed through Utils::SavedCount, while other values are listed directly.
 * A new member needs an entry in its structure's list to take part.
 */
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

FIELDS(RaraDuvavadSpawnedLogsSaveState, TreeTypeIndex, As<Utils::SavedCount>(Amount), Unknown)
FIELDS(RaraDuvavadTreeSaveState, TreeId, RemainingHealth, Logs, Unknown)
FIELDS(RaraDuvavadPowerUpSaveState, Guid, X, Y, Z, TypeIndex, Unknown)
FIELDS(RaraDuvavadSaveState, As<Utils::SavedCount>(CoinsAmount), As<Utils::SavedCount>(CompletedLevelCount),
       As<Utils::SavedCount>(TrackedLevelCount), As<Utils::SavedCount>(CurrentLevelPhase),
       As<Utils::SavedCount>(BuilderWoodAmount), As<Utils::SavedCount>(LevelSeasonIndex),
       As<Utils::SavedCount>(StrengthLevelIndex), As<Utils::SavedCount>(StrengthLevelIndexReference),
       As<Utils::SavedCount>(CapacityLevelIndex), As<Utils::SavedCount>(CurrentLevelSoldLogs), Trees,
       CollectedLogsTreeTypeIndexes, StrengthUpEndDate, SpeedUpEndDate, SpawnedPowerUps, CurrentLevelStartDate,
       PremiumCurrencyConversionSaveState, HasUsedFirstForcedBoostToken, HasUsedSecondForcedBoostToken,
       HasUsedThirdForcedBoostToken, HasSeenMagnetTutorial, SerializedBuilderModeData, IsLevelRewardPaid, Unknown)

int RaraDuvavadSaveState::LevelNumber() const
{
    // Counts from 1: with 0 completed levels the player is in level 1.
    return Utils::AddSaturated(CompletedLevelCount, 1);
}

// Returns null for a tree without an entry. The pointer leads into the list, so it is valid only
// until that list changes.
const RaraDuvavadTreeSaveState* RaraDuvavadSaveState::FindTree(TreeId id) const
{
    const auto tree = std::ranges::find(*Trees, id.Value, &RaraDuvavadTreeSaveState::TreeId);
    return tree != Trees->end() ? &*tree : nullptr;
}

const RaraDuvavadSaveState& GetRaraDuvavadSaveState(ISaveStateController& saveState)
{
    // Uses the same GAME_ID as RaraDuvavadContext, so the state found is the one kept for this
    // game.
    return saveState.GetCurrentState<RaraDuvavadSaveState>(GameId(GAME_ID));
}
}

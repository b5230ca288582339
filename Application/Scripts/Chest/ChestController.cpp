/*
 * Keeps the progress towards the next chest and hands out chests. Progress is loaded from the save
 * state when first needed and written back on each change. Gained chests are saved as pending,
 * counted in the stats and reported to analytics, while hidden chests are only reported. This
 * class doesn't turn full progress into chests: its caller does.
 */
#include "Application/Scripts/Chest/ChestController.h"

#include "Application/Scripts/Chest/ChestCommands.h"
#include "Application/Scripts/Chest/ChestProgression.h"
#include "Application/Scripts/Chest/ChestsAnalyticsController.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/IStatsController.h"

#include <algorithm>

namespace Corvalenta::Application
{
using Utils::Permille;

namespace
{
constexpr const char* GamesProgressId = "games";
constexpr int TutorialChestCount = 2;

// Saved progress is always less than one whole chest. If a damaged file holds more, the player must not get a chest for
// each whole one in it.
Permille SavedProgress(const ApplicationSaveState& state)
{
    const auto& progressions = *state.ChestProgressions;
    const auto saved = std::ranges::find(progressions, GamesProgressId, &ChestProgression::Id);
    // A saved value of 2500 thousandths is read as 999, and a missing record as zero progress.
    return saved == progressions.end() ? Permille{} : std::min(Permille{saved->ProgressPermilles}, Permille::Whole - 1);
}
}

Property<Permille>& ChestController::Progress()
{
    if (!_progress)
    {
        _progress.emplace(SavedProgress(_saveState.GetCurrentState()));
        _progress->Subscribe(this, [this](Permille progress)
                             { _saveState.ModifyState(SaveChestProgressionCommand{GamesProgressId, progress}); });
    }
    return *_progress;
}

Permille ChestController::IncreaseChestProgressionForGames(Permille increase)
{
    // The sum is not capped: 900 plus 250 gives 1150, which is also what gets saved. The caller
    // then gains one chest and sets the remaining 150.
    Progress().Set(Progress().Get() + increase);
    return Progress().Get();
}

void ChestController::SetProgressForGamesTo(Permille progress)
{
    Progress().Set(progress);
}

RewardChest ChestController::GainChest()
{
    // Counts of 0 and 1 give a tutorial chest, 2 and above a default one. The type must be settled
    // before the count goes up, or the second chest would already be a default one.
    const bool isTutorial = _saveState.GetCurrentState().ChestUnlocks->TutorialChestsGiven < TutorialChestCount;
    const RewardChest chest{ChestId::New(), isTutorial ? ChestConfigTypes::Tutorial : ChestConfigTypes::Default};
    if (isTutorial)
    {
        _saveState.ModifyState(IncreaseTutorialChestsGiven{});
    }
    _saveState.ModifyState(SaveRewardChestCommand{chest});
    // The stats return the number that the analytics event carries.
    _analytics.SendChestClaimed(_stats.IncreaseClaimedChestsCount());
    return chest;
}

bool ChestController::RemoveChest(const ChestId& chestId, SerializationTime time)
{
    // The command's own result is not passed on, so an invalid id also ends in true.
    _saveState.ModifyState(RemoveRewardChestCommand{chestId}, time);
    return true;
}

RewardChest ChestController::OpenHiddenChest()
{
    // No command runs here, so the chest leaves no record that would have to be removed later.
    _analytics.HiddenChestOpened();
    return {ChestId::New(), ChestConfigTypes::Hidden};
}
}

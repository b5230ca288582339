#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Tasks/Task.h"

// Questions about the application's record. They also have an answer for players who have not come that far. Everything
// else can be read directly, because a record that does not exist reads as a new one:
// `state.FirstTimeUserExperienceSaveState->HasBuiltAnyGridSectionAtHome`.
namespace Corvalenta
{
template <class T>
class Asset;
}

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IHatsController;
struct ApplicationSaveState;

int ChestsInSlots(const ApplicationSaveState& state);
std::optional<GameId> GetStartingGame(const ApplicationSaveState& state);
// Always true at present. Features ask this function nevertheless, so that a condition would have to be added in one
// place only.
constexpr bool HasEnoughProgressToWatchAds(const ApplicationSaveState&)
{
    return true;
}
Task<Asset<IAvatarExtensionConfig>> GetPlayerHatConfig(const ApplicationSaveState& state, IHatsController& hats,
                                                       CancellationToken ct);

// No feature asks the following questions at present.

struct ExperienceSavedStatus
{
    int Level = 1;
    int CurrentExperience = 0;
    bool IsMaximumLevel = false;

    bool operator==(const ExperienceSavedStatus&) const = default;
};

ExperienceSavedStatus GetCurrentExperience(const ApplicationSaveState& state);
// Returns `defaultValue` for players whose first steps have not been recorded yet.
bool HasReturnedToGameAfterUnlockingHome(const ApplicationSaveState& state, bool defaultValue);
int PriceOfCheapestExpansionOrMaxInt(const ApplicationSaveState& state);
}

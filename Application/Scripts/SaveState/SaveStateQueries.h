#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Tasks/Task.h"

// What several features ask of the application's record, with the answer for a player who has not got that far. What
// is not here can be read directly, because a record that does not exist reads as a new one:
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

struct ExperienceSavedStatus
{
    int Level = 1;
    int CurrentExperience = 0;
    bool IsMaximumLevel = false;

    bool operator==(const ExperienceSavedStatus&) const = default;
};

ExperienceSavedStatus GetCurrentExperience(const ApplicationSaveState& state);
int ChestsInSlots(const ApplicationSaveState& state);
std::optional<GameId> GetStartingGame(const ApplicationSaveState& state);
// `defaultValue` for a player of whom nothing is known yet.
bool HasReturnedToGameAfterUnlockingHome(const ApplicationSaveState& state, bool defaultValue);
int PriceOfCheapestExpansionOrMaxInt(const ApplicationSaveState& state);
// Every player has; features ask nevertheless, so that a rule would have one place.
constexpr bool HasEnoughProgressToWatchAds(const ApplicationSaveState&)
{
    return true;
}
Task<Asset<IAvatarExtensionConfig>> GetPlayerHatConfig(const ApplicationSaveState& state, IHatsController& hats,
                                                       CancellationToken ct);
}

/*
 * Answers questions from the application's record without changing it. Where a part of the record
 * may be missing, a function either asks whether it exists or relies on a missing record reading
 * as a new one. Optional values are passed on as they are or replaced by a fixed answer.
 */
#include "Application/Scripts/SaveState/SaveStateQueries.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ExperienceSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"

#include <algorithm>
#include <limits>

namespace Corvalenta::Application
{
ExperienceSavedStatus GetCurrentExperience(const ApplicationSaveState& state)
{
    // Can be taken before the check, because a missing record can be read as well. Its values are
    // used only if it exists; otherwise the answer is level 1 without experience.
    const ExperienceSaveState& experience = *state.ExperienceSaveState;
    return state.ExperienceSaveState.Exists()
               ? ExperienceSavedStatus{experience.Level, experience.CurrentExperienceTowardsNextLevel,
                                       experience.Level == experience.MaximumLevel}
               : ExperienceSavedStatus{};
}

int ChestsInSlots(const ApplicationSaveState& state)
{
    // Slots without data are in the list too and are not counted: three slots, one of them empty,
    // give 2.
    return static_cast<int>(std::ranges::count_if(*state.ChestUnlocks->ChestUnlockSlots,
                                                  [](const auto& slot) { return slot.Data.has_value(); }));
}

std::optional<GameId> GetStartingGame(const ApplicationSaveState& state)
{
    // Without a first game there is no text to make an id from, and the result is empty.
    return state.FirstTimeUserExperienceSaveState->FirstGame.transform([](const std::string& id)
                                                                       { return GameId{id}; });
}

bool HasReturnedToGameAfterUnlockingHome(const ApplicationSaveState& state, bool defaultValue)
{
    const auto& firstTimes = state.FirstTimeUserExperienceSaveState;
    // Once the record exists its own value counts, even if that is false and the default is true.
    return firstTimes.Exists() ? firstTimes->SecondPortalEntranceDone : defaultValue;
}

int PriceOfCheapestExpansionOrMaxInt(const ApplicationSaveState& state)
{
    // The largest int stands for "no price", so a check whether the player can afford it fails for
    // every smaller amount.
    return state.PriceOfCheapestExpansion.value_or(std::numeric_limits<int>::max());
}

Task<Asset<IAvatarExtensionConfig>> GetPlayerHatConfig(const ApplicationSaveState& state, IHatsController& hats,
                                                       CancellationToken ct)
{
    // `MoveHatsToExtensions` writes migrated hats under the same key. The two must stay equal, or
    // those hats would not be found.
    const auto& hat = state.AvatarsSaveState->GetExtensions("Hats").Current;
    return hats.GetHatConfig(ExtensionIdOf(hat), ct);
}
}

/*
 * Reads token counts from the save state and changes them through small commands that the save
 * state controller executes. The two `Try` methods check the limit first, because the commands
 * themselves check nothing.
 */
#include "Application/Scripts/AdsToken/AdsTokenController.h"

#include "Application/Scripts/AdsToken/AdsTokenSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"

namespace Corvalenta::Application
{
namespace
{
struct AddAdTokenSaveStateCommand
{
    std::string Id;

    // An id that is not in the map yet starts at 0, so its first token makes it 1.
    void Execute(AdsTokenSaveState& record) const { ++record.AdTokens.Edit()[Id]; }
};

struct UseAdTokensSaveStateCommand
{
    std::string Id;

    // Relies on `TryUseToken` having found a token; without one the count would become negative.
    void Execute(AdsTokenSaveState& record) const { --record.AdTokens.Edit()[Id]; }
};
}

bool AdsTokenController::HasUserEnoughProgressForAdTokens() const
{
    return HasEnoughProgressToWatchAds(_saveState.GetCurrentState());
}

int AdsTokenController::GetTokenCountWithEnoughProgressFor(std::string_view id) const
{
    return HasUserEnoughProgressForAdTokens() ? GetTokenCountFor(id) : 0;
}

int AdsTokenController::GetTokenCountFor(std::string_view id) const
{
    const auto& tokens = *_saveState.GetCurrentState().AdsTokenSaveState->AdTokens;
    // `find` leaves the map unchanged for an unknown id. The map compares whole strings, so the
    // view has to be copied into one.
    const auto token = tokens.find(std::string(id));
    return token != tokens.end() ? token->second : 0;
}

bool AdsTokenController::TryAddToken(std::string_view id, int max)
{
    // With a `max` of 3, a count of 2 rises to 3 and the next call returns false without touching
    // the save state.
    return GetTokenCountFor(id) < max && _saveState.ModifyState(AddAdTokenSaveStateCommand{std::string(id)});
}

bool AdsTokenController::TryUseToken(std::string_view id)
{
    return GetTokenCountFor(id) > 0 && _saveState.ModifyState(UseAdTokensSaveStateCommand{std::string(id)});
}
}

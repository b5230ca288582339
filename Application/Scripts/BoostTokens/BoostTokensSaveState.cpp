/*
 * Lists the saved fields of the boost tokens and finds them within the whole saved state.
 */
#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::Application
{
FIELDS(BoostTokensSaveState, Unknown, As<Utils::SavedCount>(TokenCount), HasReceivedFreeTutorialTokensPerGame)

bool BoostTokensSaveState::HasReceivedFreeTutorialTokens(const GameId& gameId) const
{
    return HasReceivedFreeTutorialTokensPerGame->contains(gameId.ToString());
}

BoostTokensSaveState& BoostTokensSaveState::In(ApplicationSaveState& state)
{
    // `Edit()` gives write access; code that just reads can go through `state.BoostTokens->`.
    return state.BoostTokens.Edit();
}
}

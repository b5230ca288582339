#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(BoostTokensSaveState, Unknown, TokenCount, HasReceivedFreeTutorialTokensPerGame)

BoostTokensSaveState& BoostTokensSaveState::In(ApplicationSaveState& state)
{
    return state.BoostTokens.Edit();
}
}

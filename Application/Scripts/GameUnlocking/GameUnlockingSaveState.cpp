/*
 * Lists the fields of the game unlocking record for the field visitor, and gives write access to
 * the record inside the application state.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockingSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(GameUnlockingSaveState, Unknown, GameUnlockOrderKey, GameUnlockTriggersKey, LastSuccesfulFetch)

GameUnlockingSaveState& GameUnlockingSaveState::In(ApplicationSaveState& state)
{
    return state.GameUnlockingSaveState.Edit();
}
}

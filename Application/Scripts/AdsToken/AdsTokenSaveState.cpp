/*
 * Lists the fields of the token record for saving and gives editable access to it within the
 * application's save state.
 */
#include "Application/Scripts/AdsToken/AdsTokenSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(AdsTokenSaveState, Unknown, AdTokens)

AdsTokenSaveState& AdsTokenSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.AdsTokenSaveState.Edit();
    record.AdTokens.Edit();
    return record;
}
}

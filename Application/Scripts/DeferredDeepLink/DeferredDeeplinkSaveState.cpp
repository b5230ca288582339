/*
 * Lists the fields of the link search's record, and reaches it inside the application's state
 * through `Edit`.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeeplinkSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(DeferredDeeplinkSaveState, Unknown, HasBeenEvaluated, DeeplinkURI)

DeferredDeeplinkSaveState& DeferredDeeplinkSaveState::In(ApplicationSaveState& state)
{
    return state.DeferredDeeplinkSaveState.Edit();
}
}

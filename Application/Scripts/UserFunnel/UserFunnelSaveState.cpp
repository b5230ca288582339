/*
 * Names the fields of the funnel's record for `Fields` and finds that record in the application's
 * state for editing.
 */
#include "Application/Scripts/UserFunnel/UserFunnelSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(UserFunnelSaveState, Unknown, FunnelStep)

UserFunnelSaveState& UserFunnelSaveState::In(ApplicationSaveState& state)
{
    return state.FunnelSaveState.Edit();
}
}

/*
 * Lists the saved fields of the rating flow, and leads from the whole save state to its editable
 * part.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(AppRatingFlowSaveState, Unknown, LastShown, RatingFlowStatus, StarsGiven)

AppRatingFlowSaveState& AppRatingFlowSaveState::In(ApplicationSaveState& state)
{
    return state.AppRatingFlowSaveState.Edit();
}
}

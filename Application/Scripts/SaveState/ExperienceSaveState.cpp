/*
 * Lists the saved fields of the experience record and finds that record within the application's.
 */
#include "Application/Scripts/SaveState/ExperienceSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(ExperienceSaveState, Unknown, Level, CurrentExperienceTowardsNextLevel, MaximumLevel)

ExperienceSaveState& ExperienceSaveState::In(ApplicationSaveState& state)
{
    // Must be asked before the first edit, which creates the record; an existing level is left
    // alone.
    if (!state.ExperienceSaveState.Exists())
    {
        state.ExperienceSaveState.Edit().Level = 1;
    }
    return state.ExperienceSaveState.Edit();
}
}

/*
 * Gives access to the settings record for editing, and creates it if necessary.
 */
#include "Application/Scripts/Settings/SettingsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(SettingsSaveState, Unknown, HasHapticsEnabled, HasSoundsEnabled)

SettingsSaveState& SettingsSaveState::In(ApplicationSaveState& state)
{
    if (!state.SettingsSaveState.Exists())
    {
        // Without this, a player who first turns sounds off would lose haptics too, because the
        // fields start as false.
        state.SettingsSaveState.Edit() = {.HasHapticsEnabled = true, .HasSoundsEnabled = true};
    }
    return state.SettingsSaveState.Edit();
}
}

#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// What the player has chosen in the settings. While this record does not exist, haptics and sounds are both on.
struct SettingsSaveState
{
    UnknownFields Unknown;
    bool HasHapticsEnabled = false;
    bool HasSoundsEnabled = false;

    void Fields(FieldVisitor& visit);
    static SettingsSaveState& In(ApplicationSaveState& state);
};
}

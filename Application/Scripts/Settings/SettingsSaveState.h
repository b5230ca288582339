#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// Without a record, both are on.
struct SettingsSaveState
{
    UnknownFields Unknown;
    bool HasHapticsEnabled = false;
    bool HasSoundsEnabled = false;

    void Fields(FieldVisitor& visit);
    static SettingsSaveState& In(ApplicationSaveState& state);
};
}

#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct GameUnlockingSaveState
{
    UnknownFields Unknown;
    std::optional<std::string> GameUnlockOrderKey;
    // Never changes once it is set.
    std::optional<std::string> GameUnlockTriggersKey;
    // When `GameUnlockOrderKey` was last written, in UTC.
    DateTime LastSuccesfulFetch;

    void Fields(FieldVisitor& visit);
    static GameUnlockingSaveState& In(ApplicationSaveState& state);
};
}

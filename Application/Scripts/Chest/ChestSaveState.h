#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
// A chest that the player has not opened yet.
struct ChestSaveState
{
    UnknownFields Unknown;
    std::string Guid;
    std::optional<std::string> HomeGridGuid; // not used, but kept if the player's file has it
    // One of `ChestConfigTypes`. Empty means "default".
    std::optional<std::string> ConfigType;

    void Fields(FieldVisitor& visit);
};
}

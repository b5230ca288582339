#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct DeferredDeeplinkSaveState
{
    UnknownFields Unknown;
    // Whether the search for a link has ended, with or without one.
    bool HasBeenEvaluated = false;
    std::optional<std::string> DeeplinkURI;

    void Fields(FieldVisitor& visit);
    static DeferredDeeplinkSaveState& In(ApplicationSaveState& state);
};
}

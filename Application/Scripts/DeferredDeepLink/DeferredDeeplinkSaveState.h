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
    // True once the search for a link has ended, whether one was found or not.
    bool HasBeenEvaluated = false;
    std::optional<std::string> DeeplinkURI;

    void Fields(FieldVisitor& visit);
    static DeferredDeeplinkSaveState& In(ApplicationSaveState& state);
};
}

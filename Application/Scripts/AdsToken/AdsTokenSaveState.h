#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct AdsTokenSaveState
{
    UnknownFields Unknown;
    // How often each offer, by its id, can still be paid for by watching an advertisement.
    Lazy<std::map<std::string, int>> AdTokens;

    void Fields(FieldVisitor& visit);
    static AdsTokenSaveState& In(ApplicationSaveState& state);
};
}

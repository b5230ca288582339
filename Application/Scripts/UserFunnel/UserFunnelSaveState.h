#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct UserFunnelSaveState
{
    UnknownFields Unknown;
    // How many events of the funnel have been sent.
    int FunnelStep = 0;

    void Fields(FieldVisitor& visit);
    static UserFunnelSaveState& In(ApplicationSaveState& state);
};
}

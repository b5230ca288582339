#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct ShopSaveState
{
    UnknownFields Unknown;
    // How often the bundles have been offered unasked since the player last bought one.
    int UpsellTries = 0;
    DateTime LastUpsellTry;
    DateTime LastShopOpenTime;

    void Fields(FieldVisitor& visit);
    static ShopSaveState& In(ApplicationSaveState& state);
};
}

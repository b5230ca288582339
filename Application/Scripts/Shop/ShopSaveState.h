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
    // How often the first-purchase bundle has been offered without the player asking for it.
    int UpsellTries = 0;
    DateTime LastUpsellTry;    // UTC
    DateTime LastShopOpenTime; // UTC

    void Fields(FieldVisitor& visit);
    static ShopSaveState& In(ApplicationSaveState& state);
};
}

#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

#include <string>

namespace Corvalenta::Application
{
struct InventoryItemSaveState
{
    UnknownFields Unknown;
    std::string ItemId;
    // Held and not placed.
    int Amount = 0;

    void Fields(FieldVisitor& visit);
};
}

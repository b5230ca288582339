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
    // How many pieces are in the inventory. Those that the player has placed in the world do not count.
    int Amount = 0;

    void Fields(FieldVisitor& visit);
};
}

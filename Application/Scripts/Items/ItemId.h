/*
 * Gives items a text id of their own type; without a value, it equals no string.
 */
#pragma once

#include "Utils/Values/TextId.h"

namespace Corvalenta::Application
{
struct ItemId : Utils::TextId<ItemId>
{
    using TextId::TextId;

    std::string ToString() const { return Value.value_or("<no value>"); }
    bool DoesValueEqual(const std::string& id) const { return Value == id; }
};
}

#pragma once

#include "Utils/Values/ShortGuid.h"

#include <string>
#include <string_view>

namespace Corvalenta::Application
{
struct ChestId
{
    Utils::ShortGuid Guid;

    static ChestId New() { return {Utils::ShortGuid::New()}; }
    // The id is invalid if `text` is not the text of an id.
    static ChestId FromText(std::string_view text) { return {Utils::ShortGuid::FromShortGuidString(text)}; }
    std::string ToString() const { return Guid.ToString(); }

    bool operator==(const ChestId&) const = default;
};

// The types of chests. The type decides how long a chest waits in a slot, and the price for opening it earlier.
namespace ChestConfigTypes
{
inline constexpr const char* Default = "default";
inline constexpr const char* Tutorial = "tutorial";
inline constexpr const char* Hidden = "hidden"; // found in the world and opened at once, never in a slot
}

struct RewardChest
{
    ChestId Id;
    std::string ConfigType;
};
}

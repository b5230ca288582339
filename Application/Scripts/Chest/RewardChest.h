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
    // Invalid when the text is not that of an id.
    static ChestId FromText(std::string_view text) { return {Utils::ShortGuid::FromShortGuidString(text)}; }
    std::string ToString() const { return Guid.ToString(); }

    bool operator==(const ChestId&) const = default;
};

// A chest's type, which chooses how long it takes to open in a slot.
namespace ChestConfigTypes
{
inline constexpr const char* Default = "default";
inline constexpr const char* Tutorial = "tutorial";
inline constexpr const char* Hidden = "hidden";
}

struct RewardChest
{
    ChestId Id;
    std::string ConfigType;
};
}

#pragma once

#include "Utils/Values/ShortGuid.h"

#include <string>

namespace Corvalenta::Application
{
struct ChestId
{
    Utils::ShortGuid Guid;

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

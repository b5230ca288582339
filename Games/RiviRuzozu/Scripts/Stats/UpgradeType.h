#pragma once

#include "Engine/Fields/EnumType.h"
#include "Utils/Values/Texts.h"

#include <string>

namespace Corvalenta::RiviRuzozu
{
// The stats of the player's raft. Both can be boosted; only the speed has levels.
enum class UpgradeType
{
    MoveSpeed = 0,
    AttackSpeed = 1,
};

// What events, placements and token sources call it: "rb_upgrade_movespeed", "rb_upgrade_attackspeed".
inline std::string UpgradeName(UpgradeType type)
{
    return "rb_upgrade_" + Utils::ToLower(EnumName(type));
}

// "rb_boost_movespeed", "rb_boost_attackspeed".
inline std::string BoostName(UpgradeType type)
{
    return "rb_boost_" + Utils::ToLower(EnumName(type));
}
}

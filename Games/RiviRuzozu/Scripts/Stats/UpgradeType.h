#pragma once

namespace Corvalenta::RiviRuzozu
{
// The stats of the player's raft. Both can be boosted; only `MoveSpeed` has levels.
enum class UpgradeType
{
    MoveSpeed = 0,
    AttackSpeed = 1,
};

// The names of these purchases in analytics, for advertisements and for spent boost tokens.
inline const char* UpgradeName(UpgradeType type)
{
    return type == UpgradeType::MoveSpeed ? "rb_upgrade_movespeed" : "rb_upgrade_attackspeed";
}

inline const char* BoostName(UpgradeType type)
{
    return type == UpgradeType::MoveSpeed ? "rb_boost_movespeed" : "rb_boost_attackspeed";
}
}

#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <string>

namespace Corvalenta::GrowthEater
{
inline const Application::GameId GAME_ID{"growtheater"};

enum class LevelStatus
{
    None,
    Loaded,
    Active,
    Boss,
    Complete
};
enum class UpgradeType
{
    Size,
    Time,
    Exp
};
enum class MenuBoostType
{
    Size,
    Coins,
    Speed
};
enum class PurchaseType
{
    soft_currency,
    premium_currency,
    advertisement
};
enum class SkinAdUnlockSource
{
    skin_menu,
    skin_gift
};

// The name of a stat in the record's list of free upgrades.
inline std::string UpgradeTag(UpgradeType type)
{
    return type == UpgradeType::Size ? "Size" : type == UpgradeType::Time ? "Time" : "Exp";
}

namespace GrowthEaterStatic
{
constexpr int REQUIRED_FIGHTS_IN_FTUE = 5;
constexpr int FTUE_PHASES = 2;
constexpr int TOTAL_FTUE_FIGHTS = FTUE_PHASES * REQUIRED_FIGHTS_IN_FTUE;
constexpr int REQUIRED_FIGHTS_PER_TASK = 10;
constexpr int TUTORIAL_LEVELS = 1;
}
}

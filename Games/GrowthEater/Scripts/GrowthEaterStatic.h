#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <string>

namespace Corvalenta::GrowthEater
{
inline const Application::GameId GAME_ID{"growtheater"};

enum class LevelStatus
{
    None,
    Loaded,  // the map is there, and the menu is open
    Active,  // the player eats
    Boss,    // the map is gone, also after a level without a boss
    Complete // never reached
};
// The stats that the player upgrades in the menu: how large the eater starts, how long the level lasts, and how much
// experience he gets from eating.
enum class UpgradeType
{
    Size,
    Time,
    Exp
};
// Extras that are paid with advertisements or boost tokens, not with coins.
enum class MenuBoostType
{
    Size,
    Coins,
    Speed
};
// How a skin, or a further level of it, was paid for.
enum class PurchaseType
{
    soft_currency,
    premium_currency,
    advertisement
};
// Where the player watched an advertisement for a skin: in the menu, or after a level in which he was lent the skin.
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
// For `GrowthEaterSaveState::GetGameTaskProgress`. The tasks of a newcomer (FTUE, the first-time user experience) take
// fewer fights than later ones.
constexpr int REQUIRED_FIGHTS_IN_FTUE = 5;
constexpr int FTUE_PHASES = 2;
constexpr int TOTAL_FTUE_FIGHTS = FTUE_PHASES * REQUIRED_FIGHTS_IN_FTUE;
constexpr int REQUIRED_FIGHTS_PER_TASK = 10;

constexpr int TUTORIAL_LEVELS = 1;
constexpr int FIRST_LEVEL_WITH_UPGRADES = TUTORIAL_LEVELS + 1;
}
}

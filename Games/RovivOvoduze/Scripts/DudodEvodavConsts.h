#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"

namespace Corvalenta::RovivOvoduze
{
// Names that the code shares with the scene, the saved record and the configurations. They must match letter for
// letter. `DudodEvodav` is another name of this game, and `sb` its short code.
namespace DudodEvodavConsts
{
inline constexpr const char* SellBurgersMissionId = "sell-burgers";
inline constexpr const char* CleanTablesMissionId = "clean-tables";
inline constexpr const char* EarnMoneyMissionId = "earn-money";

// The placements of the advertisements that give power-ups.
inline constexpr const char* RewardedAdMoneyBoost = "sb_money_boost";
inline constexpr const char* RewardedAdMovementBoost = "sb_movement_boost";
inline constexpr const char* RewardedAdCarryingCapacityBoost = "sb_carrying_boost";

// The types of power-ups. Those of speed and capacity are also the types of the boosts.
inline constexpr const char* MovementSpeedPowerup = "movement_speed_booster";
inline constexpr const char* CarryingCapacityPowerup = "carrying_capacity_booster";
inline constexpr const char* MoneyPowerup = "money_booster";

inline constexpr const char* EntranceId = "Entrance";
inline constexpr const char* CashierCounterId = "Cashier Counter";
inline constexpr const char* DriveThruCounterId = "Drive Thru Counter";
inline constexpr const char* PackingTableId = "Packing Table";
inline constexpr const char* FirstTableId = "Table 1";
inline constexpr const char* SecondTableId = "Table 2";
inline constexpr const char* ThirdTableId = "Table 3";
inline constexpr const char* EleventhTableId = "Table 11";
inline constexpr const char* FirstGrillId = "Burger Machine 1";
inline constexpr const char* HROfficeId = "HR Office";
inline constexpr const char* UpgradeOfficeId = "Upgrade Office";

// Flags that are saved among the unlocks although nobody buys them, so that the unlock order can ask for them.
inline constexpr const char* FirstCleaningFlagId = "Cleaning Unlock Flag 1";
inline constexpr const char* BurgerPackageSoldFlagId = "Burger Package Sold Flag";
inline constexpr const char* CashierUnlockId = "Cashier Unlocked";

inline constexpr int StartingMoneyAmount = 180; // just enough for all that must be built before the first sale
inline constexpr int LargestOrder = 15;         // in burgers

inline const Application::TweenedIconsTargetKey GameCurrencyTargetKey{"GameCurrency"};
}
}

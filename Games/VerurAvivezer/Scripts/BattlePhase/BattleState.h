#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"

#include <optional>
#include <string>

namespace Corvalenta::VerurAvivezer
{
// What the player's progress means for one battle.
struct BattleParameters
{
    float FoodPerSecond = 0;
    int PlayerBaseHealth = 0;
    int EnemyBaseHealth = 0;
    float PlayerUnitDamageMultiplier = 0;
    float PlayerUnitHealthMultiplier = 0;
    float CoinsGainedMultiplier = 0;
    bool HasUnlockedSecondUnit = false;
    bool HasUnlockedThirdUnit = false;
    bool ShowPauseButton = false;
    bool ShowBoostButtons = false;
    bool ShowRewardedAdForFood = false;
    bool ShowRewardedAdForGameSpeed = false;
    bool CanAirdropsSpawn = false;

    // A unit of the player, as his cards make it.
    TroopData Adjust(TroopData data) const
    {
        data.Damage *= PlayerUnitDamageMultiplier;
        data.Health *= PlayerUnitHealthMultiplier;
        return data;
    }
};

// A multiplier that is 1 but for a time.
struct TimedBoost
{
    Property<float> Multiplier{1.0f};
    // What is left of it, and all that was bought; empty while it is off.
    Property<std::optional<TimeSpan>> Duration;
    Property<std::optional<TimeSpan>> MaximumDuration;

    // The time adds up, the multiplier does not.
    void Extend(float multiplier, TimeSpan time);
    void CountDown(TimeSpan time);
    void Reset();
};

// The live numbers of one battle, which its screen watches.
struct BattleState
{
    Property<bool> ShowRewardedAdForFood{true};
    Property<bool> ShowRewardedAdForGameSpeed{true};
    Property<bool> ShowBoostButtons{true};
    Property<bool> ShowPauseButton{true};
    Property<bool> HasGottenFreeBoosts;
    Property<bool> IsFirstAirdrop;
    // 0 while paused.
    Property<float> BattlePauseSpeed{1.0f};
    Property<float> FoodBarCount;
    Property<int> CoinCount;
    // Coins that lie or fly. The end of the battle waits for them.
    Property<int> ActiveCoinsCounter;
    Property<int> LandedAirDrops;
    Property<bool> IsBattleUIOpen;
    Property<std::optional<std::string>> WaveText;
    TimedBoost DamageBoost;
    TimedBoost SpeedBoost;
    // Those that can be revived.
    ReactiveList<TroopData> DeadPlayerTroops;
    ReactiveList<Ref<ITroop>> AlivePlayerTroops;

    // For analytics.
    int EnemyKillCount = 0;
    TimeSpan PassedEffectiveBattleTime;
    int BoostTokensUsed = 0;
    int AirDropsCollected = 0;
    int ExtraFoodCollected = 0;
    int SpeedUpsUsed = 0;
};
}

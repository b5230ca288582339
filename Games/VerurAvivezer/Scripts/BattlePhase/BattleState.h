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
// The values of one battle that depend on the player's progress.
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

    // Applies the bonuses of the player's cards to a unit.
    TroopData Adjust(TroopData data) const
    {
        data.Damage *= PlayerUnitDamageMultiplier;
        data.Health *= PlayerUnitHealthMultiplier;
        return data;
    }
};

// A multiplier that is 1 except while a boost runs.
struct TimedBoost
{
    Property<float> Multiplier{1.0f};
    // The time that is left, and the whole time that was bought. Both are empty while no boost runs.
    Property<std::optional<TimeSpan>> Duration;
    Property<std::optional<TimeSpan>> MaximumDuration;

    // Adds `time` to the time that is left. `multiplier` replaces the current one.
    void Extend(float multiplier, TimeSpan time);
    void CountDown(TimeSpan time);
    void Reset();
};

// The changing values of one battle, which its screen shows.
struct BattleState
{
    Property<bool> ShowRewardedAdForFood{true};
    Property<bool> ShowRewardedAdForGameSpeed{true};
    Property<bool> ShowBoostButtons{true};
    Property<bool> ShowPauseButton{true};
    Property<bool> HasGottenFreeBoosts;
    // Whether the next air drop will be the first that the player opens. That one is free.
    Property<bool> IsFirstAirdrop;
    // 0 while the battle is paused, otherwise 1.
    Property<float> BattlePauseSpeed{1.0f};
    Property<float> FoodBarCount;
    Property<int> CoinCount;
    int DroppedCoins = 0; // `CoinCount` and what has not been collected yet
    // Number of coins that lie on the lane or fly to the counter. After a win or a defeat, the battle waits some
    // seconds for them.
    Property<int> ActiveCoinsCounter;
    Property<int> LandedAirDrops; // those that lie on the lane now
    Property<bool> IsBattleUIOpen;
    Property<std::optional<std::string>> WaveText;
    TimedBoost DamageBoost;
    TimedBoost SpeedBoost;
    // The dead units that the player can revive.
    ReactiveList<TroopData> DeadPlayerTroops;
    ReactiveList<Ref<ITroop>> AlivePlayerTroops;

    // The following values are only for analytics.
    int EnemyKillCount = 0;
    TimeSpan PassedEffectiveBattleTime; // without pauses, and faster while the battle is sped up
    int BoostTokensUsed = 0;
    int AirDropsCollected = 0;
    int ExtraFoodCollected = 0; // advertisements, not food
    int SpeedUpsUsed = 0;
};
}

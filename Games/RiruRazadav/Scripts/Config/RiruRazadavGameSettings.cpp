/*
 * Lists the fields of the game's settings and levels, checks them, and derives prices, harvest
 * speed and the choice of level from them. The results depend on the settings and the arguments
 * alone, so the same question gets the same answer as long as the settings stay the same.
 */
#include "Games/RiruRazadav/Scripts/Config/RiruRazadavGameSettings.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <cstddef>

namespace Corvalenta::RiruRazadav
{
FIELDS(RiruRazadavLevelData::Task, Type, Amount)
FIELDS(RiruRazadavLevelData::FtueStep, TaskIndex, TaskProgress, IndicatorCoordinates, PlaceIndicatorOnHighestBuilding,
       CanOnlyBuildOnIndicator)
FIELDS(RiruRazadavLevelData, Tasks, OverrideDefaultLevelRewards, SoftCurrency, Experience, ChestProgression, FtueSteps)
REGISTER(RiruRazadavLevelData)

void RiruRazadavLevelData::Check() const
{
    if (Tasks.empty() || std::ranges::any_of(Tasks, [](const Task& task) { return task.Amount < 1; }))
    {
        throw JsonError{"a level needs tasks, each with an amount"};
    }
}

FIELDS(RiruRazadavGameSettings, StartingCoins, InitialBuildCost, BuildCostIncrease, MaxBuildingHeight, FarmHarvestSpeed,
       FarmHarvestSpeedMultiplierPerAdditionalVillager, MaxVillagersPerFarm, FarmCoinReward, NoFarmsNextToBuildings,
       ContinueFarmingSameSpot, VillagetIdleReward, VillagerIdleRewardTime, SoftCurrency, Experience, ChestProgression,
       Levels, RandomLevelPool)
REGISTER(RiruRazadavGameSettings)

void RiruRazadavGameSettings::Check() const
{
    // PickLevel needs an entry in the pool as soon as the levels are used up.
    if (Levels.empty() || RandomLevelPool.empty())
    {
        throw JsonError{"neither Levels nor RandomLevelPool may be empty"};
    }
    // Adds the prices at 0, 1, 2 and 3 blocks.
    if (StartingCoins < IslandCost(BlocksOfFirstHouse))
    {
        throw JsonError{"StartingCoins must pay for the first house"};
    }
}

int RiruRazadavGameSettings::BlockCost(int blockCount) const
{
    auto cost = static_cast<float>(InitialBuildCost);
    for (int block = 0; block < blockCount; ++block)
    {
        cost += cost * BuildCostIncrease;
    }
    // Made whole only at the end. From a price of 1 and an increase of 0.2, three blocks lead to
    // 1.728; if each step cut 1.2 back to 1, the price would never rise.
    return ToInt(cost);
}

int RiruRazadavGameSettings::IslandCost(int blockCount) const
{
    int cost = 0;
    for (int block = 0; block < blockCount; ++block)
    {
        // Stops at the largest int instead of overflowing, because prices grow exponentially.
        cost = Utils::AddSaturated(cost, BlockCost(block));
    }
    return cost;
}

float RiruRazadavGameSettings::HarvestSpeed(int workerCount) const
{
    // The first worker is no helper, and no workers count like one. With the default values, three
    // workers reach 0.2 + 0.2 * 2 * 0.7 = 0.48 harvests per second.
    const auto helpers = static_cast<float>(std::max(workerCount - 1, 0));
    return FarmHarvestSpeed + FarmHarvestSpeed * helpers * FarmHarvestSpeedMultiplierPerAdditionalVillager;
}

const RiruRazadavLevelData& RiruRazadavGameSettings::PickLevel(int levelIndex) const
{
    if (levelIndex < std::ssize(Levels))
    {
        return *Levels[levelIndex];
    }
    // At least 1, so that a pool with one entry does not lead to a division by zero. With 10
    // levels and a pool of 3, the indexes 10, 11 and 12 give the entries 0, 1 and 0.
    const auto count = std::max<std::ptrdiff_t>(std::ssize(RandomLevelPool) - 1, 1);
    return *RandomLevelPool[(levelIndex - std::ssize(Levels)) % count];
}
}

#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Math/Vector.h"
#include "Utils/Values/Permille.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RiruRazadav
{
// A level: its tasks, its rewards, and the markers that help newcomers.
struct RiruRazadavLevelData : ICheckedAsset
{
    enum class TaskType
    {
        Villagers = 0,
        Buildings = 1, // storeys
        Land = 2,
        BuildingHeight = 3, // of the highest building, in storeys
        FarmCount = 4
    };

    struct Task
    {
        TaskType Type = TaskType::Villagers;
        int Amount = 0;

        void Fields(FieldVisitor& visit);
    };

    // A marker that shows a newcomer where to build (FTUE: first-time user experience). It is visible while the task
    // with this index has exactly this progress.
    struct FtueStep
    {
        int TaskIndex = 0;
        int TaskProgress = 0;
        Vector3Int IndicatorCoordinates{0};
        bool PlaceIndicatorOnHighestBuilding = false; // if set, the coordinates are ignored
        bool CanOnlyBuildOnIndicator = false;         // if set, nothing can be erased either

        void Fields(FieldVisitor& visit);
    };

    std::vector<Task> Tasks;
    bool OverrideDefaultLevelRewards = false; // if set, the rewards below replace those of the settings
    int SoftCurrency = 100;
    int Experience = 100; // not used
    Utils::Permille ChestProgression{500};
    std::vector<FtueStep> FtueSteps;

    void Fields(FieldVisitor& visit);
    void Check() const override;
};

// The economy of the game, and its list of levels.
struct RiruRazadavGameSettings : ICheckedAsset
{
    // The first house and the three pieces of land that the markers of the first level ask for before it.
    static constexpr int BlocksOfFirstHouse = 4;

    int StartingCoins = 100;
    int InitialBuildCost = 1;
    float BuildCostIncrease = 0.2f; // share by which each block on the island raises the price
    int MaxBuildingHeight = 6;      // in storeys
    float FarmHarvestSpeed = 0.2f;  // harvests per second, by one villager
    float FarmHarvestSpeedMultiplierPerAdditionalVillager = 0.7f; // share of that speed which each helper adds
    int MaxVillagersPerFarm = 3;
    int FarmCoinReward = 4; // for each harvest
    bool NoFarmsNextToBuildings = false;
    bool ContinueFarmingSameSpot = false; // if set, a field is planted again after its harvest
    int VillagetIdleReward = 1;
    float VillagerIdleRewardTime = 5;      // seconds of idling for each `VillagetIdleReward`
    int SoftCurrency = 100;                // reward for a level, in the wallet that all games share
    int Experience = 100;                  // not used
    Utils::Permille ChestProgression{500}; // share of a chest that a level fills
    std::vector<Asset<RiruRazadavLevelData>> Levels;
    // These follow in turn after the last one of `Levels`. The last entry of this list never does, unless it is the
    // only one.
    std::vector<Asset<RiruRazadavLevelData>> RandomLevelPool;

    void Fields(FieldVisitor& visit);
    void Check() const override;

    // The price of the next block on an island that has `blockCount` blocks.
    int BlockCost(int blockCount) const;
    // The price of the first `blockCount` blocks together, which is also what the player gets back for erasing them
    // all.
    int IslandCost(int blockCount) const;
    float HarvestSpeed(int workerCount) const;
    // The same index must always give the same level, so that a player who returns finds his tasks as he left them.
    const RiruRazadavLevelData& PickLevel(int levelIndex) const;
};
}

#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Math/Vector.h"
#include "Utils/Values/Permille.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Random;
}

namespace Corvalenta::RiruRazadav
{
struct RiruRazadavLevelData : ICheckedAsset
{
    enum class TaskType
    {
        Villagers = 0,
        Buildings = 1, // storeys
        Land = 2,
        BuildingHeight = 3,
        FarmCount = 4
    };

    struct Task
    {
        TaskType Type = TaskType::Villagers;
        int Amount = 0;

        void Fields(FieldVisitor& visit);
    };

    // A marker for newcomers, shown while that task has exactly that progress.
    struct FtueStep
    {
        int TaskIndex = 0;
        int TaskProgress = 0;
        Vector3Int IndicatorCoordinates{0};
        bool PlaceIndicatorOnHighestBuilding = false; // instead of the coordinates
        bool CanOnlyBuildOnIndicator = false;         // and nothing can be erased

        void Fields(FieldVisitor& visit);
    };

    std::vector<Task> Tasks;
    bool OverrideDefaultLevelRewards = false;
    int SoftCurrency = 100;
    int Experience = 100;
    Utils::Permille ChestProgression{500};
    std::vector<FtueStep> FtueSteps;

    void Fields(FieldVisitor& visit);
    void Check() const override;
};

struct RiruRazadavGameSettings : ICheckedAsset
{
    // With the three pieces of land that the first level's markers ask for before it.
    static constexpr int BlocksOfFirstHouse = 4;

    int StartingCoins = 100;
    int InitialBuildCost = 1;
    float BuildCostIncrease = 0.2f; // for each block on the island, compounded
    int MaxBuildingHeight = 6;
    float FarmHarvestSpeed = 0.2f; // crops per second
    float FarmHarvestSpeedMultiplierPerAdditionalVillager = 0.7f;
    int MaxVillagersPerFarm = 3;
    int FarmCoinReward = 4;
    bool NoFarmsNextToBuildings = false;
    bool ContinueFarmingSameSpot = false;
    int VillagetIdleReward = 1;
    float VillagerIdleRewardTime = 5;
    int SoftCurrency = 100;
    int Experience = 100;
    Utils::Permille ChestProgression{500};
    std::vector<Asset<RiruRazadavLevelData>> Levels;
    // For after those. Its last entry is never drawn, unless it is the only one.
    std::vector<Asset<RiruRazadavLevelData>> RandomLevelPool;

    void Fields(FieldVisitor& visit);
    void Check() const override;

    // Of the next block, on an island that has so many.
    int BlockCost(int blockCount) const;
    // Of so many blocks on an empty sea; erasing them pays as much back.
    int IslandCost(int blockCount) const;
    float HarvestSpeed(int workerCount) const;
    const RiruRazadavLevelData& PickLevel(int levelIndex, Random& random) const;
};
}

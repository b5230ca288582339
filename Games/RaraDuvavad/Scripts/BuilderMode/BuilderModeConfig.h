#pragma once

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RaraDuvavad
{
// A size of the town, from which on it pays more.
struct BuildingGoalConfig
{
    std::string DisplayName;
    int BuildingCount = 0;
    float CoinMultiplier = 1;

    int BonusPercent() const;
    void Fields(FieldVisitor& visit);
};

struct BuilderModeConfig
{
    // In wood, by the size of the town before; the last one holds for all further buildings.
    std::vector<int> BuildingCosts;
    std::vector<BuildingGoalConfig> Goals;

    bool HasValidCosts() const;
    // At least 1.
    int GetBuildingCostForIndex(int index) const;
    // How many more that wood pays for.
    int GetPendingBuildingCount(int townSize, int wood) const;
    // Null where there is none.
    const BuildingGoalConfig* NextGoal(int townSize) const;
    const BuildingGoalConfig* PreviousGoal(int townSize) const;
    // In coins, after each level, for the whole town.
    int Reward(int townSize) const;
    void Fields(FieldVisitor& visit);
};
}

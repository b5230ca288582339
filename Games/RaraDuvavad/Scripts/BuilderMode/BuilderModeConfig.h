#pragma once

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RaraDuvavad
{
// A goal of the town: from this number of buildings on, the town pays more.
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
    // The price of each next building in wood, by the number of buildings that stand already. The last price also holds
    // for all later ones.
    std::vector<int> BuildingCosts;
    std::vector<BuildingGoalConfig> Goals;

    bool HasValidCosts() const;
    // Never less than 1, so that a wrong configuration cannot make buildings free.
    int GetBuildingCostForIndex(int index) const;
    // How many more buildings this much wood pays for.
    int GetPendingBuildingCount(int townSize, int wood) const;
    // The first goal that a town of this size has not reached, and the last one that it has. Null if there is none.
    const BuildingGoalConfig* NextGoal(int townSize) const;
    const BuildingGoalConfig* PreviousGoal(int townSize) const;
    // The coins that a town of this size pays after each level.
    int Reward(int townSize) const;
    void Fields(FieldVisitor& visit);
};
}

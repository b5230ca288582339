#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
struct EconomyConfig
{
    // `StrengthUpgradeCosts` and `CapacityUpgradeCosts` hold the price of the step from each level to the next.
    std::vector<int> StrengthUpgradeCosts;
    std::vector<int> CapacityUpgradeCosts;
    // Each upgrade beyond the lists of costs costs this many times as much as the one before.
    float CostMultiplierPerLateUpgrade = 1;
    // After the first season, the price of a log is multiplied by this and by the number of completed seasons.
    float CoinsPerLogMultiplierPerSeason = 4.5f;

    // The price of the step from `level` to the next one, according to one of the two lists.
    int GetUpgradeCost(int level, const std::vector<int>& costs) const;
    int GetLogPrice(int coinReward, int seasonIndex) const;
    void Fields(FieldVisitor& visit);
};

class EconomyEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Asset<EconomyConfig>& Config() const { return _economyConfig; }

private:
    Asset<EconomyConfig> _economyConfig;
};
}

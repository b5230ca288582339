#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
struct EconomyConfig
{
    // From each level to the next.
    std::vector<int> StrengthUpgradeCosts;
    std::vector<int> CapacityUpgradeCosts;
    // For each level beyond such a list.
    float CostMultiplierPerLateUpgrade = 1;
    float CoinsPerLogMultiplierPerSeason = 4.5f;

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

#pragma once

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::TownMerge
{
// Prices and gifts, in the game's own coins.
struct TownMergeConfig
{
    int StartPremiumCost = 0;
    int PremiumCostIncrease = 0; // added for each premium crate that was bought
    int PremiumCostMaximum = 0;
    int CoinsForAdAmount = 0;

    void Fields(FieldVisitor& visit);
    int PremiumCost(int purchaseCount) const;
};
}

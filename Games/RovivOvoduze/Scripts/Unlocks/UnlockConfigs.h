#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RovivOvoduze
{
struct RovivOvoduzeLevel;

struct CostPerLevelAndNameAndStars
{
    std::string Name;
    int Level = 0; // before the purchase
    int Cost = 0;
    int Stars = 5;

    void Fields(FieldVisitor& visit);
};

// Of two rows for one purchase the first counts.
struct CostConfig
{
    std::vector<CostPerLevelAndNameAndStars> Costs;

    void Fields(FieldVisitor& visit);

    int MaximumLevelFor(std::string_view name) const;
    std::optional<int> NextCostFor(std::string_view name, int level) const;
    std::optional<int> StarsFor(std::string_view name, int level) const;

private:
    const CostPerLevelAndNameAndStars* Find(std::string_view name, int level) const;
};

// Offers an item once something has been paid into each of its prerequisites.
struct PrerequisitesAndUnlock
{
    std::vector<std::string> Prerequisites;
    std::string Unlock;

    void Fields(FieldVisitor& visit);
};

// Offers an item's upgrade, from a band of levels, once all prerequisites are unlocked.
struct PrerequisitesAndUpgrades
{
    std::vector<std::string> Prerequisites;
    std::string Unlock;
    int MinimumLevelForPrequisite = 1;
    int MaximumLevelForPrequisite = 5;

    void Fields(FieldVisitor& visit);
};

struct UnlockOrderChart
{
    std::vector<PrerequisitesAndUnlock> PrerequisitesAndUnlocks;
    std::vector<PrerequisitesAndUpgrades> UpgradeUnlocks;

    void Fields(FieldVisitor& visit);

    // The locked items that can be bought now, in the chart's order.
    std::vector<std::string> Candidates(const RovivOvoduzeLevel& level) const;
    bool OffersUpgrade(const RovivOvoduzeLevel& level, std::string_view name, int itemLevel) const;
};

// A table's entry for a level; its last one for all levels beyond it.
template <class T>
const T& EntryAt(const std::vector<T>& table, int index)
{
    return table.at(static_cast<std::size_t>(std::clamp(index, 0, std::max(0, static_cast<int>(table.size()) - 1))));
}
}

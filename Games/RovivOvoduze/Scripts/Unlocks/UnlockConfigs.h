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
    int Level = 0; // the item's level before the purchase
    int Cost = 0;
    int Stars = 5;

    void Fields(FieldVisitor& visit);
};

// Prices and stars of all purchases on pads. If two rows name the same purchase, the first one counts.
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

// Offers the item `Unlock` once all its prerequisites are unlocked or partly paid.
struct PrerequisitesAndUnlock
{
    std::vector<std::string> Prerequisites;
    std::string Unlock;

    void Fields(FieldVisitor& visit);
};

// Offers upgrades of the item `Unlock` while its level is in the given range and all prerequisites are unlocked.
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

    // The locked items that can be bought now, in the order of the chart.
    std::vector<std::string> Candidates(const RovivOvoduzeLevel& level) const;
    bool OffersUpgrade(const RovivOvoduzeLevel& level, std::string_view name, int itemLevel) const;
};

// The table's entry for a level. Levels beyond the table get its last entry.
template <class T>
const T& EntryAt(const std::vector<T>& table, int index)
{
    return table.at(static_cast<std::size_t>(std::clamp(index, 0, std::max(0, static_cast<int>(table.size()) - 1))));
}
}

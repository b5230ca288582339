/*
 * Looks up prices, stars and upgrade limits in configured tables, and decides from the saved level
 * which items may be bought or upgraded. The price lookups share one search by name and level,
 * while the chart's rules are checked against the level's saved unlocks. Nothing here changes
 * state, so the answers follow the save data passed in by the caller.
 */
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"

#include "Engine/Fields/Fields.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Utils/Options/Sequences.h"

namespace Corvalenta::RovivOvoduze
{
FIELDS(CostPerLevelAndNameAndStars, Name, Level, Cost, Stars)

FIELDS(CostConfig, Costs)
REGISTER(CostConfig)

int CostConfig::MaximumLevelFor(std::string_view name) const
{
    int maximum = 0;
    for (const auto& row : Costs)
    {
        if (row.Name == name)
        {
            // A row holds the level before the purchase, so the level it leads to is one higher:
            // rows for levels 0, 1 and 2 give 3. A name without rows gives 0.
            maximum = std::max(maximum, row.Level + 1);
        }
    }
    return maximum;
}

std::optional<int> CostConfig::NextCostFor(std::string_view name, int level) const
{
    const auto* const row = Find(name, level);
    return row ? std::optional(row->Cost) : std::nullopt;
}

std::optional<int> CostConfig::StarsFor(std::string_view name, int level) const
{
    const auto* const row = Find(name, level);
    return row ? std::optional(row->Stars) : std::nullopt;
}

const CostPerLevelAndNameAndStars* CostConfig::Find(std::string_view name, int level) const
{
    return Utils::FirstAsOption(Costs, [&](const auto& row) { return row.Name == name && row.Level == level; });
}

FIELDS(PrerequisitesAndUnlock, Prerequisites, Unlock)

FIELDS(PrerequisitesAndUpgrades, Prerequisites, Unlock, MinimumLevelForPrequisite, MaximumLevelForPrequisite)

FIELDS(UnlockOrderChart, PrerequisitesAndUnlocks, UpgradeUnlocks)
REGISTER(UnlockOrderChart)

std::vector<std::string> UnlockOrderChart::Candidates(const RovivOvoduzeLevel& level) const
{
    std::vector<std::string> names;
    for (const auto& rule : PrerequisitesAndUnlocks)
    {
        // A rule without prerequisites passes at once, since `all_of` is true for an empty list.
        // Two rules for the same item add its name twice.
        if (!level.IsUnlocked(rule.Unlock) &&
            std::ranges::all_of(rule.Prerequisites, [&](const auto& id) { return level.FindUnlock(id) != nullptr; }))
        {
            names.push_back(rule.Unlock);
        }
    }
    return names;
}

bool UnlockOrderChart::OffersUpgrade(const RovivOvoduzeLevel& level, std::string_view name, int itemLevel) const
{
    const auto applies = [&](const PrerequisitesAndUpgrades& rule)
    {
        // Both ends of the range count: with 1 and 5, the rule applies at levels 1 to 5 but not at
        // 0 or 6. One matching rule is enough.
        return rule.Unlock == name && itemLevel >= rule.MinimumLevelForPrequisite &&
               itemLevel <= rule.MaximumLevelForPrequisite &&
               std::ranges::all_of(rule.Prerequisites, [&](const auto& id) { return level.IsUnlocked(id); });
    };
    return std::ranges::any_of(UpgradeUnlocks, applies);
}
}

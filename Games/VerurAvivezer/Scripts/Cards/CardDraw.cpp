/*
 * Decides which card a summon yields. The saved level and progress are first advanced by the
 * length of the streak, then a card is taken from the fixed opening list or drawn by rarity. The
 * record is only read; the outcome is returned as a command.
 */
#include "Games/VerurAvivezer/Scripts/Cards/CardDraw.h"

#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
namespace
{
CardRarity DrawRarity(const CardSummoningLevelConfig& level, Random& random)
{
    const float common = level.CommonWeight;
    const float rare = common + level.RareWeight;
    const float epic = rare + level.EpicWeight;
    // The weights need not add up to 1. With 70, 20, 8 and 2 the limits are 70, 90 and 98, so a
    // roll of 95 is epic. A weight of 0 leaves its rarity no range.
    const float roll = random.Unit() * (epic + level.LegendaryWeight);
    return roll < common ? CardRarity::Common
           : roll < rare ? CardRarity::Rare
           : roll < epic ? CardRarity::Epic
                         : CardRarity::Legendary;
}

int DrawCardIndex(const VerurAvivezerConfig& config, CardRarity rarity, Random& random)
{
    std::vector<int> indexes;
    for (int i = 0; i < std::ssize(config.Cards); ++i)
    {
        if (config.Cards[i]->Rarity == rarity)
        {
            indexes.push_back(i);
        }
    }
    // If no card has this rarity, the first card is used, whatever its own rarity.
    return indexes.empty() ? 0 : random.Pick(indexes);
}
}

SummonCardSaveStateCommand SummonCard(const VerurAvivezerConfig& config, const VerurAvivezerSaveState& record,
                                      int summonStreak, Random& random)
{
    const CardSummoningConfig& summoning = config.Summoning;
    int level = std::clamp(record.CurrentSummoningLevelIndex, 0, summoning.LastLevelIndex());
    int progress = record.CurrentSummoningProgress;
    for (int i = 0; i < summonStreak; ++i)
    {
        progress = Utils::AddSaturated(progress, 1);
        if (progress >= summoning.LevelAt(level).LevelUpRequirement)
        {
            // Progress restarts at each level: with a requirement of 5, progress 3 and a streak of
            // 2, the next level begins at 0.
            ++level;
            progress = 0;
        }
    }
    const std::vector<int>& first = summoning.FirstSummonCardIndexes;
    // On the first level, progress doubles as the index into the opening list. An entry without a
    // matching card falls back to a random draw.
    const bool isFixed = level == 0 && progress < std::ssize(first) && config.TryGetCard(first[progress]);
    return {isFixed ? first[progress] : DrawCardIndex(config, DrawRarity(summoning.LevelAt(level), random), random),
            summoning.GetSummonGoal(level)};
}
}

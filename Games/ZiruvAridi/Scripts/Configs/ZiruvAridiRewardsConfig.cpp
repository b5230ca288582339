/*
 * Looks up rewards and computes stars and glider times from the configured values. Indices outside
 * a table fall back to a default instead of failing.
 */
#include "Games/ZiruvAridi/Scripts/Configs/ZiruvAridiRewardsConfig.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr int WinnersStars = 3;

template <class T>
T EntryOr(const std::vector<T>& list, int index, const T& otherwise)
{
    return index >= 0 && index < std::ssize(list) ? list[static_cast<std::size_t>(index)] : otherwise;
}
}

FIELDS(ZiruvAridiLevelRewards, SoftCurrencyForLevelByRank, ExpForLevelByRank)

FIELDS(ZiruvAridiRewardsConfig, _chestEveryXInFirstLevels, _chestEveryXLevels, _rewardsForFirstLevels, _rewards,
       _maxContestants, _distancePerStar, _gliderMaxLevel, _gliderStartDuration, _gliderDurationImprovementPerLevel)
REGISTER(ZiruvAridiRewardsConfig)

RankRewards ZiruvAridiRewardsConfig::GetRewardsForRankOnLevel(int rankIndex, int levelIndex) const
{
    // A level without an entry of its own uses the general tables.
    const ZiruvAridiLevelRewards tables = EntryOr(_rewardsForFirstLevels, levelIndex, _rewards);
    return {EntryOr(tables.SoftCurrencyForLevelByRank, rankIndex, 0), EntryOr(tables.ExpForLevelByRank, rankIndex, 0)};
}

int ZiruvAridiRewardsConfig::StarsForRank(int rank) const
{
    // With a `_maxContestants` of 2, ranks 1, 2 and 3 get 3, 2 and 1 stars, and all later ranks
    // keep 1. With 7, rank 4 and later get 0, because the outer limit stops negative results.
    return rank < 1 ? WinnersStars : std::max(WinnersStars - std::min(rank - 1, _maxContestants), 0);
}

float ZiruvAridiRewardsConfig::GetGliderDuration(int gliderLevel) const
{
    // Each level up to the highest gains less than the one before.
    const int maxLevel = std::max(_gliderMaxLevel, 1);
    const float gainFactor = static_cast<float>(maxLevel - gliderLevel) / static_cast<float>(maxLevel) + 1;
    // With a highest level of 5, levels 1 to 5 add 0, 1.6, 2.8, 3.6 and 4 times the improvement.
    return _gliderStartDuration + _gliderDurationImprovementPerLevel * gainFactor * static_cast<float>(gliderLevel - 1);
}
}

#pragma once

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::ZiruvAridi
{
// Rewards for each of the eight ranks, the winner's first.
struct ZiruvAridiLevelRewards
{
    std::vector<int> SoftCurrencyForLevelByRank = std::vector<int>(8);
    std::vector<int> ExpForLevelByRank = std::vector<int>(8);

    void Fields(FieldVisitor& visit);
};

struct RankRewards
{
    int SoftCurrency = 0;
    int Experience = 0;

    bool operator==(const RankRewards&) const = default;
};

// The game pays only stars. The values for chests and the reward tables are not used yet.
class ZiruvAridiRewardsConfig
{
public:
    void Fields(FieldVisitor& visit);

    int ChestEveryXInFirstLevels() const { return _chestEveryXInFirstLevels; }
    int ChestEveryXLevels() const { return _chestEveryXLevels; }
    // Both rewards are 0 if the rank is not in the tables.
    RankRewards GetRewardsForRankOnLevel(int rankIndex, int levelIndex) const;

    // The winner has rank 1.
    int StarsForRank(int rank) const;
    float DistancePerStar() const { return static_cast<float>(_distancePerStar); }
    // In seconds.
    float GetGliderDuration(int gliderLevel) const;

private:
    int _chestEveryXInFirstLevels = 0;
    int _chestEveryXLevels = 0;
    std::vector<ZiruvAridiLevelRewards> _rewardsForFirstLevels;
    ZiruvAridiLevelRewards _rewards;
    int _maxContestants = 0; // for this number of ranks below the winner's, each rank costs one star
    int _distancePerStar = 0;
    int _gliderMaxLevel = 0;
    float _gliderStartDuration = 0;
    float _gliderDurationImprovementPerLevel = 0;
};
}

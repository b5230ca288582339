#pragma once

#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/RerollPrice.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"

#include <span>

namespace Corvalenta::Application
{
// A possible reward, and its weight in the draw.
class RewardsAndWeights
{
public:
    void Fields(FieldVisitor& visit);

    const IRewardConfig* RewardConfig() const { return _rewardConfig.Get(); }
    int Weight() const { return _weight; }

private:
    Asset<IRewardConfig> _rewardConfig;
    int _weight = 0;
};

// The possible rewards for missions of one difficulty.
class DifficultyAndRewards
{
public:
    void Fields(FieldVisitor& visit);

    MissionDifficulty Difficulty() const { return _difficulty; }
    std::span<const RewardsAndWeights> RewardConfigs() const { return _difficultyAndRewards; }

private:
    MissionDifficulty _difficulty = MissionDifficulty::Easy;
    std::vector<RewardsAndWeights> _difficultyAndRewards;
};

class MissionSystemConfig
{
public:
    static constexpr const char* Key = "Application/MissionSystemConfig";

    void Fields(FieldVisitor& visit);

    // How many other missions are shown beside the current one, as previews.
    int OtherRolledMissions() const { return _otherRolledMissions; }
    // The weight of a game in the draw is the number of stars that it has given, kept within these limits.
    int MinimumStarWeight() const { return _minimumStarWeight; }
    int MaximumStarWeight() const { return _maximumStarWeight; }

    std::span<const RewardsAndWeights> GetRewardsForDifficulty(MissionDifficulty difficulty) const;

    // The price of the next roll after `count` rolls on the same day. The last price of the list also holds for all
    // later rolls.
    RerollPrice GetRerollPrice(int count) const;
    int PremiumCurrencyCost() const { return _premiumCurrencyCost; }

    // The missions that a new player gets first, in order. They only say which type comes next; the mission itself is
    // taken from the lists. Null if there is no further one.
    const IMissionConfig* GetFirstPresetMission() const;
    const IMissionConfig* GetNextPresetMission(const IMissionConfig& lastPresetCompleted) const;

    // Logs an error for each list that must not be empty but is.
    void LogFaults() const;

private:
    int _otherRolledMissions = 5;
    int _minimumStarWeight = 10;
    int _maximumStarWeight = 1000;
    std::vector<DifficultyAndRewards> _difficultyAndRewards;
    int _premiumCurrencyCost = 3;
    std::vector<RerollPrice> _rerollCosts;
    std::vector<MissionConfig> _presetMissions;
};
}

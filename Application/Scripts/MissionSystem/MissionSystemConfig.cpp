/*
 * Answers what the mission system asks of its settings: which rewards a difficulty offers, what
 * the next roll costs, and which preset mission follows another. The lookups have an answer for an
 * empty list too, namely an empty span, premium currency or null, so callers must be ready for
 * these.
 */
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(RewardsAndWeights, _rewardConfig, _weight)
FIELDS(DifficultyAndRewards, _difficulty, _difficultyAndRewards)
FIELDS(MissionSystemConfig, _otherRolledMissions, _minimumStarWeight, _maximumStarWeight, _difficultyAndRewards,
       _premiumCurrencyCost, _rerollCosts, _presetMissions)
REGISTER(MissionSystemConfig)

std::span<const RewardsAndWeights> MissionSystemConfig::GetRewardsForDifficulty(MissionDifficulty difficulty) const
{
    const auto table = std::ranges::find(_difficultyAndRewards, difficulty, &DifficultyAndRewards::Difficulty);
    return table != _difficultyAndRewards.end() ? table->RewardConfigs() : std::span<const RewardsAndWeights>{};
}

RerollPrice MissionSystemConfig::GetRerollPrice(int count) const
{
    if (_rerollCosts.empty())
    {
        return RerollPrice::PremiumCurrency;
    }
    // With three prices, counts 0, 1 and 2 take them in turn, and a count of 7 takes index 2
    // again. `count` must not be negative.
    return _rerollCosts[std::min(static_cast<std::size_t>(count), _rerollCosts.size() - 1)];
}

const IMissionConfig* MissionSystemConfig::GetFirstPresetMission() const
{
    return _presetMissions.empty() ? nullptr : &_presetMissions.front();
}

const IMissionConfig* MissionSystemConfig::GetNextPresetMission(const IMissionConfig& lastPresetCompleted) const
{
    auto preset = std::ranges::find_if(_presetMissions, [&](const MissionConfig& mission)
                                       { return mission.Type() == lastPresetCompleted.Type(); });
    // The increment steps past the match before the second test, so the last preset gives null,
    // just as a type that is not in the list does.
    return preset != _presetMissions.end() && ++preset != _presetMissions.end() ? &*preset : nullptr;
}

void MissionSystemConfig::LogFaults() const
{
    if (_rerollCosts.empty())
    {
        LogError("{}: rerollCosts is empty. Every roll costs premium currency.", Key);
    }
    if (_presetMissions.empty())
    {
        LogError("{}: presetMissions is empty. They count as finished.", Key);
    }
}
}

/*
 * Holds the state of one step: its index, its cost and rewards, and the properties that a screen
 * can observe. Both copies of the rewards start out equal. SetReward changes only the copy behind
 * Config, so Planned keeps the first choice. Readers get the properties as const references, and
 * changes go through the setters.
 */
#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"

namespace Corvalenta::Application
{
// A step's cost, and what its rewards will really give.
struct ValidatedMissionRoadReward final : IMissionRoadReward
{
    int RequiredPoints() const override { return Points; }
    const IRewardConfig* Reward(MissionRoadTier tier) const override { return ByTier(tier, Low, Mid, High); }

    int Points = 0;
    // These pointers are never deleted here, so the rewards must outlive the step. They are null
    // until set.
    const IRewardConfig* Low = nullptr;
    const IRewardConfig* Mid = nullptr;
    const IRewardConfig* High = nullptr;
};

class MissionRoadStep final : public IMissionRoadStep
{
public:
    MissionRoadStep(int index, ValidatedMissionRoadReward config) : _index(index), _planned(config), _config(config) {}

    int Index() const override { return _index; }
    const IMissionRoadReward& Config() const override { return _config; }
    const ReadOnlyProperty<bool>& IsComplete() const override { return _isComplete; }
    const ReadOnlyProperty<int>& CollectedPoints() const override { return _collectedPoints; }
    const ReadOnlyProperty<float>& Progress() const override { return _progress; }
    const ReadOnlyProperty<bool>& IsLowTierClaimed() const override { return _isLowTierClaimed; }
    const ReadOnlyProperty<bool>& IsMidTierClaimed() const override { return _isMidTierClaimed; }
    const ReadOnlyProperty<bool>& IsHighTierClaimed() const override { return _isHighTierClaimed; }

    void SetCollectedPoints(int collectedPoints);
    // One-way: nothing in this class sets the flag back to false.
    void SetComplete() { _isComplete = true; }
    // The rewards as planned when the road was built, including avatars, pets and things to wear that the player
    // owns by now. `Config` has replacements for those.
    const IMissionRoadReward& Planned() const { return _planned; }
    // The rewards are not a property, so this notifies nobody. A screen sees the new reward only
    // when it reads `Config` again.
    void SetReward(MissionRoadTier tier, const IRewardConfig* reward)
    {
        ByTier(tier, _config.Low, _config.Mid, _config.High) = reward;
    }
    void SetRewardClaimed(MissionRoadTier tier);

private:
    // Counts from zero; the rows show it plus one.
    int _index;
    ValidatedMissionRoadReward _planned;
    ValidatedMissionRoadReward _config;
    Property<int> _collectedPoints{0};
    Property<float> _progress{0};
    Property<bool> _isComplete{false};
    Property<bool> _isLowTierClaimed{false};
    Property<bool> _isMidTierClaimed{false};
    Property<bool> _isHighTierClaimed{false};
};
}

/*
 * Derives the state of the player's road from the configuration and the saved record. BuildSteps
 * creates the step objects with the rewards they can give, and UpdateFromSaveState then fills in
 * points, completion, unlocked tiers and claims. Data flows one way: a command changes the record,
 * the subscriptions call back into this class, and its properties and steps take the new values.
 * Nothing here writes to the record.
 */
#include "Application/Scripts/MissionRoad/CurrentMissionRoad.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionRoad/MissionRoadConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadStep.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// A reward tied to a specific game does not count, and neither does null, for which the cast gives
// null.
bool UnlocksNextGame(const IRewardConfig* reward)
{
    const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(reward);
    return unlock && !unlock->SpecificGame();
}
}

CurrentMissionRoad::CurrentMissionRoad(ISaveStateController& saveState, IGameUnlockingController& gameUnlocking,
                                       const PossibleRewards& possibleRewards)
    : _saveState(saveState), _gameUnlocking(gameUnlocking), _possibleRewards(possibleRewards)
{
}

void CurrentMissionRoad::Initialize()
{
    // Subscribed first, so that the steps of the next road exist before they are updated from the record.
    _saveState.SubscribeToChanges<MissionRoadCompleteRoadCommand>(this, &CurrentMissionRoad::BuildSteps);
    _saveState.SubscribeToChanges<MissionRoadSaveState>(this, &CurrentMissionRoad::UpdateFromSaveState);
    _saveState.SubscribeToChanges<AvatarsSaveState>(this, &CurrentMissionRoad::ReplaceOwnedRewards);
}

// The steps must be built before the update, which only fills in steps that exist. With a null
// `config` the update leaves no current step and a completed count of 0.
void CurrentMissionRoad::Load(const MissionRoadConfig* config)
{
    _config = config;
    BuildSteps();
    UpdateFromSaveState();
}

const MissionRoadSaveState& CurrentMissionRoad::Record() const
{
    // The saved state must already hold a record at this point.
    return *_saveState.GetCurrentState().MissionRoadSaveState;
}

int CurrentMissionRoad::Index() const
{
    return Record().CompletedRoadsCount;
}

std::vector<std::shared_ptr<const IMissionRoadStep>> CurrentMissionRoad::Steps() const
{
    // The copied pointers keep their steps alive, so a caller can go on using the list after
    // BuildSteps has cleared the road.
    return {_steps.begin(), _steps.end()};
}

const ReadOnlyProperty<bool>& CurrentMissionRoad::IsUnlocked(MissionRoadTier tier) const
{
    return ByTier(tier, _isLowTierUnlocked, _isMidTierUnlocked, _isHighTierUnlocked);
}

// With 3 complete steps, two unlocked tiers and one reward claimed, this gives 3 * 2 - 1 = 5
// places.
std::vector<MissionRoadPlace> CurrentMissionRoad::ClaimableRewards() const
{
    std::vector<MissionRoadPlace> places;
    for (const auto& step : _steps)
    {
        for (const MissionRoadTier tier : MissionRoadTiers)
        {
            if (step->IsComplete() && IsUnlocked(tier) && !step->IsClaimed(tier))
            {
                places.push_back({step, tier});
            }
        }
    }
    return places;
}

bool CurrentMissionRoad::HasAnyClaimableGameUnlockReward() const
{
    return std::ranges::any_of(ClaimableRewards(), [](const MissionRoadPlace& place)
                               { return place.Step->Config().UnlocksGame(place.Tier); });
}

bool CurrentMissionRoad::IsFinished() const
{
    // Without the first test a road with no steps would count as finished, because 0 of 0 steps
    // are complete and nothing can be claimed.
    return !_steps.empty() && _completedStepCount == std::ssize(_steps) && _claimableRewardsCount == 0;
}

// Clearing first means that a missing configuration or road leaves no steps. The steps are new
// objects each time, because the flags of a step cannot be set back to false for another road.
void CurrentMissionRoad::BuildSteps()
{
    _steps.clear();
    if (const MissionRoadRewardConfig* const road = _config ? _config->RoadAfter(Index()) : nullptr)
    {
        int gamesPromised = 0;
        for (const IMissionRoadReward& configured : road->Rewards())
        {
            // The size before the step is added is its index, so the first step has index 0.
            const auto index = static_cast<int>(_steps.size());
            _steps.push_back(
                std::make_shared<MissionRoadStep>(index, ValidateGameUnlocks(configured, index, gamesPromised)));
        }
    }
}

// If steps 0 and 2 each have one unclaimed reward that unlocks the next game, the first is
// resolved with 0 games promised and the second with 1, so the second can take the earlier promise
// into account.
ValidatedMissionRoadReward CurrentMissionRoad::ValidateGameUnlocks(const IMissionRoadReward& configured, int index,
                                                                   int& gamesPromised) const
{
    ValidatedMissionRoadReward validated;
    validated.Points = configured.RequiredPoints();
    for (const MissionRoadTier tier : MissionRoadTiers)
    {
        const IRewardConfig* reward = configured.Reward(tier);
        // Only the address of the result is kept, so the reward must live as long as the step that
        // is built from it.
        reward = reward ? &_gameUnlocking.GetEffectiveUnlockFromConfig(*reward, gamesPromised) : nullptr;
        // Tests the resolved reward, not the configured one. A claimed reward is no longer a
        // promise and is not counted.
        if (UnlocksNextGame(reward) && !Record().IsRewardClaimed(tier, index))
        {
            ++gamesPromised;
        }
        ByTier(tier, validated.Low, validated.Mid, validated.High) = reward;
    }
    return validated;
}

// The count and the tier flags must be set before UpdateSteps, which reads them to decide what is
// complete and claimable.
void CurrentMissionRoad::UpdateFromSaveState()
{
    const MissionRoadSaveState& record = Record();
    _points = record.StarCount;
    // The record may come from a longer road than this one is now.
    _completedStepCount = std::min(record.CompletedStepsCount, static_cast<int>(_steps.size()));
    _isMidTierUnlocked = record.IsMidTierUnlocked;
    _isHighTierUnlocked = record.IsHighTierUnlocked;
    UpdateSteps();
    ReplaceOwnedRewards();
}

void CurrentMissionRoad::ReplaceOwnedRewards()
{
    for (const auto& step : _steps)
    {
        for (const MissionRoadTier tier : MissionRoadTiers)
        {
            // Starts from the planned reward, not from the one now shown, so that running this
            // again does not replace a replacement.
            const IRewardConfig* const planned = step->Planned().Reward(tier);
            const bool isClaimed = Record().IsRewardClaimed(tier, step->Index());
            // A claimed reward stays as planned. Otherwise an avatar won on this very step would
            // be swapped as soon as the player owned it.
            step->SetReward(tier, isClaimed ? planned : _possibleRewards.UnlessOwned(planned));
        }
    }
}

// With 2 completed steps and 30 points, steps 0 and 1 show their full price, step 2 shows 30 and
// later steps show 0.
void CurrentMissionRoad::UpdateSteps()
{
    const int completed = _completedStepCount;
    int claimable = 0;
    for (const auto& step : _steps)
    {
        const bool isComplete = step->Index() < completed;
        if (isComplete)
        {
            step->SetComplete();
        }
        // When all steps are complete, no index equals the count, so leftover points appear on no
        // step.
        const int collected = step->Index() == completed ? _points.Get() : 0;
        step->SetCollectedPoints(isComplete ? step->Config().RequiredPoints() : collected);
        for (const MissionRoadTier tier : MissionRoadTiers)
        {
            if (Record().IsRewardClaimed(tier, step->Index()))
            {
                step->SetRewardClaimed(tier);
            }
            else if (isComplete && IsUnlocked(tier))
            {
                ++claimable;
            }
        }
    }
    // With all 10 steps complete, the minimum of 10 and 9 picks the last step. The test for an
    // empty road comes first because the unsigned size minus 1 would wrap around.
    _currentStep = _steps.empty() ? nullptr : _steps[std::min(static_cast<std::size_t>(completed), _steps.size() - 1)];
    // Counted in a local variable and published once, so that observers do not see the number
    // climb during the loop.
    _claimableRewardsCount = claimable;
}
}

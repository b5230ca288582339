#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Engine/Services/Service.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IGameUnlockingController;
class ISaveStateController;
class MissionRoadConfig;
class MissionRoadStep;
class PossibleRewards;
struct MissionRoadSaveState;
struct ValidatedMissionRoadReward;

// Where a reward stands on the road.
struct MissionRoadPlace
{
    std::shared_ptr<const IMissionRoadStep> Step;
    MissionRoadTier Tier = MissionRoadTier::Low;

    bool operator==(const MissionRoadPlace&) const = default;
};

// The road that the player is on, kept in step with the saved record: every command that changes the record also
// updates the road. The step objects stay the same until the road is completed.
class CurrentMissionRoad final : public Service, public IInitializable
{
public:
    CurrentMissionRoad(ISaveStateController& saveState, IGameUnlockingController& gameUnlocking,
                       const PossibleRewards& possibleRewards);

    void Initialize() override;
    // Before this call, or if `config` is null, the road has no steps.
    void Load(const MissionRoadConfig* config);
    bool IsLoaded() const { return _config != nullptr; }

    const MissionRoadSaveState& Record() const;
    // The number of roads that the player has completed before this one.
    int Index() const;

    std::vector<std::shared_ptr<const IMissionRoadStep>> Steps() const;
    const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& CurrentStep() const { return _currentStep; }
    // The stars that have not been spent on a step yet.
    const ReadOnlyProperty<int>& Points() const { return _points; }
    const ReadOnlyProperty<int>& CompletedStepCount() const { return _completedStepCount; }
    const ReadOnlyProperty<bool>& IsUnlocked(MissionRoadTier tier) const;

    // Ordered by step, and within a step from the lowest tier to the highest. Rewards of locked tiers are left out.
    // A complete step without a reward in an unlocked tier stays in the list, and keeps the road from being finished.
    std::vector<MissionRoadPlace> ClaimableRewards() const;
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const { return _claimableRewardsCount; }
    bool HasAnyClaimableGameUnlockReward() const;
    // Whether all steps are complete and nothing is left to claim. False while the road has no steps.
    bool IsFinished() const;

private:
    void BuildSteps();
    // Replaces rewards that would unlock a game by what they can really give. `gamesPromised` is the number of
    // unclaimed rewards before this step that each unlock the next game. Those of this step are added to it.
    ValidatedMissionRoadReward ValidateGameUnlocks(const IMissionRoadReward& configured, int index,
                                                   int& gamesPromised) const;
    void UpdateFromSaveState();
    void UpdateSteps();
    // Puts another reward in place of each avatar, pet or thing to wear that the player has won elsewhere.
    void ReplaceOwnedRewards();

    ISaveStateController& _saveState;
    IGameUnlockingController& _gameUnlocking;
    const PossibleRewards& _possibleRewards;

    const MissionRoadConfig* _config = nullptr;
    std::vector<std::shared_ptr<MissionRoadStep>> _steps;
    Property<std::shared_ptr<const IMissionRoadStep>> _currentStep;
    Property<int> _points{0};
    Property<int> _completedStepCount{0};
    Property<int> _claimableRewardsCount{0};
    Property<bool> _isLowTierUnlocked{true};
    Property<bool> _isMidTierUnlocked{false};
    Property<bool> _isHighTierUnlocked{false};
};
}

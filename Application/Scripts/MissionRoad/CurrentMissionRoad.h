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

// One reward of the road.
struct MissionRoadPlace
{
    std::shared_ptr<const IMissionRoadStep> Step;
    MissionRoadTier Tier = MissionRoadTier::Low;

    bool operator==(const MissionRoadPlace&) const = default;
};

// The road that the player is on. It follows the record, inside every command on that, and changes nothing itself. Its
// steps are the same objects until the road is completed.
class CurrentMissionRoad final : public Service, public IInitializable
{
public:
    CurrentMissionRoad(ISaveStateController& saveState, IGameUnlockingController& gameUnlocking,
                       const PossibleRewards& possibleRewards);

    void Initialize() override;
    // Until then, and with null, the road has no steps.
    void Load(const MissionRoadConfig* config);
    bool IsLoaded() const { return _config != nullptr; }

    const MissionRoadSaveState& Record() const;
    // As many roads have been completed before it.
    int Index() const;

    std::vector<std::shared_ptr<const IMissionRoadStep>> Steps() const;
    const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& CurrentStep() const { return _currentStep; }
    const ReadOnlyProperty<int>& Points() const { return _points; }
    const ReadOnlyProperty<int>& CompletedStepCount() const { return _completedStepCount; }
    const ReadOnlyProperty<bool>& IsUnlocked(MissionRoadTier tier) const;

    // Step by step, and in a step from the lowest tier up. Those of locked tiers are not among them.
    std::vector<MissionRoadPlace> ClaimableRewards() const;
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const { return _claimableRewardsCount; }
    bool HasAnyClaimableGameUnlockReward() const;
    // It has steps, all are complete, and nothing is left to claim.
    bool IsFinished() const;

private:
    void BuildSteps();
    // `gamesPromised` counts the next games that the rewards before this step will unlock.
    ValidatedMissionRoadReward ValidateGameUnlocks(const IMissionRoadReward& configured, int index,
                                                   int& gamesPromised) const;
    void UpdateFromSaveState();
    void UpdateSteps();
    // He may have won elsewhere what waits for him here.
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

/*
 * Leads the player from progress to chests and from chests to rewards. Progress is first turned
 * into steps, which are then shown one by one; a step with a chest goes on to the slots controller
 * for the player's choice. That controller reports an opened chest back through the private
 * callback, which is why this class registers itself as a listener. Hidden chests and chosen
 * chests meet in `OpenChest`, where the content is drawn and claimed.
 */
#pragma once

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ChestContentRoller;
class ChestRewardsAnalyticsController;
class ChestsAnalyticsController;
class IChestController;
class IRewardsController;
class ISaveStateController;
class IStatsController;
class IUIBlockerController;
class IUIController;

class ChestRewardsController final : public Service,
                                     public IChestRewardsController,
                                     public IInitializable,
                                     public IDisposable,
                                     private IChestUnlockSlotsController::IChestUnlockSlotsCallbacks
{
public:
    ChestRewardsController(IUIController& ui, IChestController& chests, IStatsController& stats,
                           ChestsAnalyticsController& chestsAnalytics, IRewardsController& rewards,
                           IUIBlockerController& blocker, ISaveStateController& saveState, ChestContentRoller& roller,
                           ChestRewardsAnalyticsController& analytics, IChestUnlockSlotsController& slots);

    void Initialize() override { _slots.RegisterListener(*this); }
    void Dispose() override { _slots.UnregisterListener(*this); }

    /* If the progress stands at 700 permille and is raised to 1200, the steps are 700 to 1000 with
       a chest and 0 to 200 without, and 200 stays as the new progress. */
    std::vector<ChestProgressionStep> IncreaseChestProgression(const GameId& gameId, Utils::Permille increase) override;
    Task<> ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay, std::string source,
                                   CancellationToken ct) override;
    Task<const IRewardConfig*> OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                               std::vector<std::function<void()>> preclaimActions) override;
    Task<Owned<RewardHandler>> RollChestReward(const IChestConfig& chestConfig, CancellationToken ct) override;

private:
    using PreClaimActions = IChestUnlockSlotsController::PreClaimActions;

    /* Adds the removal of the pending chest behind the caller's actions, so a payment that throws
       leaves the chest pending. */
    Task<> ChestClaimedSuccessfully(ChestId chestId, PreClaimActions preClaimActions, bool showChestAnimation,
                                    CancellationToken ct) override;
    /* Draws and loads the content before it runs an action, so a chest without claimable content
       costs nothing. */
    Task<const IRewardConfig*> OpenChest(PreClaimActions preClaimActions, CancellationToken ct);

    IUIController& _ui;
    IChestController& _chests;
    IStatsController& _stats;
    ChestsAnalyticsController& _chestsAnalytics;
    IRewardsController& _rewards;
    IUIBlockerController& _blocker;
    ISaveStateController& _saveState;
    ChestContentRoller& _roller;
    ChestRewardsAnalyticsController& _analytics;
    IChestUnlockSlotsController& _slots;
};
}

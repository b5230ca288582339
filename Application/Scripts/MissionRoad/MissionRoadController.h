/*
 * Declares the service through which stars are added, progress is watched and the road is opened.
 * It mostly coordinates: progress is read from CurrentMissionRoad, changed by commands sent to the
 * save state, and shown by MissionRoadScreens. It also offers itself to the rewards controller as
 * a handler provider, so that star rewards come back through GainPoints. Initialize subscribes and
 * registers, and Setup loads the config that the road's steps come from.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class CurrentMissionRoad;
class IMissionRoadPointsRewardConfig;
class ISaveStateController;
class IUserFunnelAnalyticsController;
class MissionRoadAnalyticsController;
class MissionRoadClaims;
class MissionRoadConfig;
class MissionRoadPointsRewardHandler;
class MissionRoadScreens;
struct MissionRoadGainPointsCommand;

// Adds the stars that games and rewards give, and begins the next road when the player leaves a finished one.
class MissionRoadController final : public Service,
                                    public IMissionRoadController,
                                    public IRewardsController::IHandlerProvider,
                                    public IInitializable
{
public:
    using PointsRewardHandlers = Factory<MissionRoadPointsRewardHandler, const IMissionRoadPointsRewardConfig&>;

    // Keeps references to everything passed in, so all of it must outlive the controller.
    MissionRoadController(IAddressableResourcesProvider<MissionRoadConfig>& config, PointsRewardHandlers& handlers,
                          CurrentMissionRoad& road, MissionRoadScreens& screens, MissionRoadClaims& claims,
                          MissionRoadAnalyticsController& analytics, ISaveStateController& saveState,
                          IRewardsController& rewards, IUserFunnelAnalyticsController& funnel);

    void Initialize() override;

    // Raised by GainPoints with the amount and source, after the command has been handed to the
    // save state.
    Event<int, std::string>& StarsGained() override { return _starsGained; }
    const ReadOnlyProperty<int>& CurrentPointsAmount() const override;
    const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& CurrentStep() const override;
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const override;
    const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const override { return _sourceKey; }
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _targetKey; }

    Task<> Setup(CancellationToken ct) override;
    Task<> ShowMissionRoad(GameId gameId, CancellationToken ct) override;
    void GainPoints(int amount, const GameId& gameId, std::string source) override;
    bool HasAnyClaimableGameUnlockReward() const override;

    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

private:
    void OnMissionRoadGainStarsCommand(const MissionRoadGainPointsCommand& command);
    // Reports at most one mark per call, and nothing below 0.25.
    void ReportFirstStepProgress(float progress);
    // Returns true only if a finished road was replaced, which makes points, steps and claims
    // start from zero.
    bool TryCompleteMissionRoad();

    IAddressableResourcesProvider<MissionRoadConfig>& _config;
    PointsRewardHandlers& _handlers;
    CurrentMissionRoad& _road;
    MissionRoadScreens& _screens;
    MissionRoadClaims& _claims;
    MissionRoadAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    IRewardsController& _rewards;
    IUserFunnelAnalyticsController& _funnel;

    Event<int, std::string> _starsGained;
    TweenedIconsSourceKey _sourceKey{"MissionRoadController"};
    TweenedIconsTargetKey _targetKey{"MissionRoadController"};
    // Keeps the registration made in Initialize for as long as the controller lives.
    Utils::Scope _handlerRegistration;
    // Raised by one at each ShowMissionRoad. A visit whose number is no longer the latest can tell
    // that the road was opened again.
    int _visits = 0;
};
}

/*
 * Turns gained points into save-state commands and runs a visit to the road's screen. GainPoints
 * works out which steps the new total pays for and puts them into one command;
 * OnMissionRoadGainStarsCommand, subscribed to that command, then reports to analytics and the
 * user funnel. ShowMissionRoad waits for the screen to close and, depending on how it closed,
 * starts the next road. Setup loads the config into the shared CurrentMissionRoad, which the other
 * methods read.
 */
#include "Application/Scripts/MissionRoad/MissionRoadController.h"

#include "Application/Scripts/MissionRoad/CurrentMissionRoad.h"
#include "Application/Scripts/MissionRoad/MissionRoadAnalyticsController.h"
#include "Application/Scripts/MissionRoad/MissionRoadClaims.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardHandler.h"
#include "Application/Scripts/MissionRoad/MissionRoadScreens.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UserFunnel/IUserFunnelAnalyticsController.h"
#include "Utils/Values/AddSaturated.h"

#include <ranges>

namespace Corvalenta::Application
{
MissionRoadController::MissionRoadController(IAddressableResourcesProvider<MissionRoadConfig>& config,
                                             PointsRewardHandlers& handlers, CurrentMissionRoad& road,
                                             MissionRoadScreens& screens, MissionRoadClaims& claims,
                                             MissionRoadAnalyticsController& analytics, ISaveStateController& saveState,
                                             IRewardsController& rewards, IUserFunnelAnalyticsController& funnel)
    : _config(config),
      _handlers(handlers),
      _road(road),
      _screens(screens),
      _claims(claims),
      _analytics(analytics),
      _saveState(saveState),
      _rewards(rewards),
      _funnel(funnel)
{
}

void MissionRoadController::Initialize()
{
    _saveState.SubscribeToChanges<MissionRoadGainPointsCommand>(this,
                                                                &MissionRoadController::OnMissionRoadGainStarsCommand);
    _handlerRegistration = _rewards.RegisterRewardHandlerProvider(*this);
}

Task<> MissionRoadController::Setup(CancellationToken ct)
{
    _road.Load(co_await _config.Get(ct));
}

const ReadOnlyProperty<int>& MissionRoadController::CurrentPointsAmount() const
{
    return _road.Points();
}

const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& MissionRoadController::CurrentStep() const
{
    return _road.CurrentStep();
}

const ReadOnlyProperty<int>& MissionRoadController::ClaimableRewardsCount() const
{
    return _road.ClaimableRewardsCount();
}

bool MissionRoadController::HasAnyClaimableGameUnlockReward() const
{
    return _road.HasAnyClaimableGameUnlockReward();
}

void MissionRoadController::GainPoints(int amount, const GameId& gameId, std::string source)
{
    // The source is copied, not moved, because the event at the end still needs it.
    MissionRoadGainPointsCommand command{.Amount = amount, .Game = gameId, .Source = source};
    // Only a projection: the stars are added and spent in MissionRoadGainPointsCommand::Execute,
    // with the same saturating addition.
    int points = Utils::AddSaturated(_road.Points(), amount);
    // Steps are paid for in order from the first unfinished one, and one gain can complete
    // several. With 12 points and costs of 4, 6 and 5, the first two are completed and the
    // remaining 2 points stop the loop, even if a cheaper step came later.
    for (const auto& step : _road.Steps() | std::views::drop(_road.CompletedStepCount().Get()))
    {
        if (step->Config().RequiredPoints() > points)
        {
            break;
        }
        command.CompletedSteps.push_back(step);
        _funnel.HandleMissionRoadStepCompleted();
        points -= step->Config().RequiredPoints();
    }
    _saveState.ModifyState(std::move(command));
    _starsGained.Raise(amount, source);
}

void MissionRoadController::OnMissionRoadGainStarsCommand(const MissionRoadGainPointsCommand& command)
{
    _analytics.SendPointsGained(command.Amount, command.Game, command.Source);
    // Once the first step is completed another one is current, so this progress is no longer
    // reported.
    if (const auto& step = _road.CurrentStep().Get(); step && step->Index() == 0)
    {
        ReportFirstStepProgress(step->Progress());
    }
    for (const auto& step : command.CompletedSteps)
    {
        _analytics.SendStepComplete(command.Game, command.Source, *step);
    }
}

void MissionRoadController::ReportFirstStepProgress(float progress)
{
    // Tests the highest mark first and reports just one: a jump from 0.2 to 0.8 reports 75 percent
    // and skips the lower marks.
    if (progress >= 0.75f)
    {
        _funnel.HandleMissionRoadFirstStep75Percent();
    }
    else if (progress >= 0.5f)
    {
        _funnel.HandleMissionRoadFirstStep50Percent();
    }
    else if (progress >= 0.25f)
    {
        _funnel.HandleMissionRoadFirstStep25Percent();
    }
}

Task<> MissionRoadController::ShowMissionRoad(GameId gameId, CancellationToken ct)
{
    const auto ask = [this, ct] { return _claims.AskToLeave(ct); };
    // The player is away from this visit's screen until the road is opened again.
    const auto isAway = [this, visit = ++_visits] { return visit == _visits; };
    const TabExit exit = co_await _screens.ShowRoad(gameId, "button_press", ct);
    // When the player leaves for another tab, the road is completed only if AskAboveTabs returns
    // true. A plain close completes a finished road without that question, and then celebrates.
    // With TabExit::None nothing more happens.
    if (exit == TabExit::OtherTab && co_await AskAboveTabs(ask, isAway))
    {
        // Stars that the player wins from now on count for the next road, which is shown on the next visit.
        TryCompleteMissionRoad();
    }
    else if (exit == TabExit::Closed && TryCompleteMissionRoad() && co_await _screens.ShowCelebration(ct))
    {
        // Not reached if the player left the celebration through another tab.
        co_await _screens.ShowRoad(gameId, "new_road", ct);
    }
}

bool MissionRoadController::TryCompleteMissionRoad()
{
    // An unfinished road is left untouched. The result tells the caller whether a new road has
    // begun, and so whether there is something to celebrate.
    if (!_road.IsFinished())
    {
        return false;
    }
    _saveState.ModifyState(MissionRoadCompleteRoadCommand{});
    _analytics.SendNewRoadGenerated();
    return true;
}

Owned<RewardHandler> MissionRoadController::GetHandler(const IRewardConfig& rewardConfig)
{
    // Rewards of other kinds get an empty Owned, which says that this provider has no handler for
    // them.
    if (const auto* const points = dynamic_cast<const IMissionRoadPointsRewardConfig*>(&rewardConfig))
    {
        return _handlers.Create(*points);
    }
    return {};
}
}

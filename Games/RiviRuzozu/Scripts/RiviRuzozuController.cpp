#include "Games/RiviRuzozu/Scripts/RiviRuzozuController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Flows.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelFleet.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelRewards.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelScreens.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Objective/HomeDelivery.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuConstants.h"
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/DeveloperKeys.h"

#include <fmt/format.h>
#include <stdexcept>

namespace Corvalenta::RiviRuzozu
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* GAME_SCENE = "RiviRuzozu/RiviRuzozu";
// The level is won while the last passenger still jumps. The player sees them all on land before the result.
constexpr double SecondsOfArrival = 1.8;
}

RiviRuzozuController::RiviRuzozuController(Services services) : _services(services) {}

Task<GameId> RiviRuzozuController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> RiviRuzozuController::RunInternal(CancellationToken ct)
{
    const RiviRuzozuConfig* const config = co_await _services.ConfigProvider.Get(ct);
    if (!config)
    {
        throw std::runtime_error(fmt::format("No configuration of {} was found.", RiviRuzozuConstants::TITLE));
    }
    const ReadOnlyProperty<UIState> joystick = _services.Joystick.ShowUI(/*shouldShowTutorial=*/true);
    co_await First(joystick, [](UIState state) { return state == UIState::Idle; });

    // Blocks touches between the levels. `Play` lifts the block for a level, and blocking screens lift it for
    // themselves.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    while (!ct.IsCancelled())
    {
        // All screens, tasks and subscriptions of a level end with this token, however the level is left.
        CancellationSource level{ct};
        const Utils::Scope end{[&level] { level.Cancel(); }};
        co_await LevelLoop(*config, level.Token());
    }
}

Task<> RiviRuzozuController::LevelLoop(const RiviRuzozuConfig& config, CancellationToken ct)
{
    BeginLevel(config);
    const auto scene = co_await _services.Scenes.LoadScene(GAME_SCENE, ct);
    _services.Rafts.SetupAfterSceneLoad();
    _services.Cameras.SetupFromCurrentScene();
    _services.Levels.LoadLevel(_services.Level.LevelIndex());
    const PlayerSpawnPoint* const start = _services.Levels.GetPlayerSpawnPoint();
    const auto startupCamera = start ? start->PushStartupCamera(_services.Cameras) : Utils::Scope{};

    co_await _services.Fleet.Launch(config, ct);
    UniversalMetaBattleDisablerTask(ct).Forget();
    co_await OpenScreens(ct);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);

    const auto adBlock = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    const auto followCamera =
        _services.Level.PlayerRaft ? _services.Rafts.FollowRaftWithCamera(*_services.Level.PlayerRaft) : Utils::Scope{};
    co_await _services.Meta.HandleAnyPendingProcess(ct);
    // The tokens are for trying the boosts, which a hand points out once the player has won a level.
    if (_services.Level.LevelIndex() > 0)
    {
        co_await _services.BoostTokens.TryProvideFreeTutorialTokens(ct);
    }

    co_await Play(ct);
    co_await ShowOutcome(ct);

    co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
    co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    _services.Missions.FlushMissionState();
    co_await scene->DisposeAsync();
}

void RiviRuzozuController::BeginLevel(const RiviRuzozuConfig& config)
{
    _services.Stats.Setup(config);
    _services.Level.Begin();
    _services.Analytics.SendLevelStart(_services.Level.Report().Attempt);
    _services.Objective.SetCollected(0);
    // The last level may have ended during a battle, in which focus mode is on.
    _universalFocusMode.Set(false);
}

Task<> RiviRuzozuController::OpenScreens(CancellationToken ct)
{
    IHomeIsland* const homeIsland = _services.Levels.GetHomeIsland();
    _services.Screens.ShowOverlays(homeIsland, ct);
    if (_services.Level.PlayerRaft && homeIsland)
    {
        FocusHome(*homeIsland, ct).Forget();
    }
    co_await _services.Screens.ShowUpgradeUI(_universalFocusMode, ct);
    co_await _services.Meta.OpenUniversalMetaUI(_universalFocusMode, ct);
}

Task<> RiviRuzozuController::Play(CancellationToken ct)
{
    const auto input = _services.UIBlocker.AddUIBlock(UIBlockType::None);
    const auto frameRate = _services.FrameRate.AddTarget(FrameRate::High);

    LevelState& level = _services.Level;
    const auto isDecided = [&level] { return level.IsCompleted() || level.IsFailed(); };
    const auto isSkipped = [] { return Utils::DeveloperHolds(Key::N); };
    constexpr int left = 1, skipped = 2; // which of the three waits ended first, counted from 0
    switch (co_await Race(WaitUntil(isDecided), Next(_services.Meta.NextGame()), WaitUntil(isSkipped)))
    {
    case left:
        _services.Analytics.SendLevelCancel(level.Report());
        break;
    case skipped:
        level.Complete();
        break;
    default:
        break;
    }
    level.End();
    // Must come before the wait: a player who arrives while the island is still being shown to him can leave for
    // another game from there.
    BookOutcome();
    co_await level.WaitUntilNothingIsBlockingGameplay(ct);
}

void RiviRuzozuController::BookOutcome()
{
    if (_services.Level.IsCompleted())
    {
        _services.Rewards.StopPayingPlayer();
        _services.Analytics.SendLevelWin(_services.Level.Report());
        // Save this on its own, not together with the coins: the wallet refuses a reward of 0 coins with everything
        // that belongs to it.
        _services.SaveState.ModifyState(LevelUpCommand{});
        _services.Missions.AdvanceMission(RiviRuzozuConstants::COMPLETE_LEVELS_MISSION_ID, MissionProgress{1}, SaveNow);
        _services.SoftCurrency.AddSoftCurrency(_services.Levels.GetSoftCurrencyReward(),
                                               /*updateReactiveProperties=*/true);
    }
    else if (_services.Level.IsFailed())
    {
        _services.Analytics.SendLevelFail(_services.Level.Report());
        _services.SaveState.ModifyState(LevelFailCommand{});
    }
}

Task<> RiviRuzozuController::ShowOutcome(CancellationToken ct)
{
    if (_services.Level.IsCompleted())
    {
        co_await Delay(SecondsOfArrival);
        co_await _services.Screens.ShowLevelCompletedUI(ct);
    }
    else if (_services.Level.IsFailed())
    {
        co_await _services.Screens.ShowLevelFailedUI(ct);
    }
}

Task<> RiviRuzozuController::UniversalMetaBattleDisablerTask(CancellationToken ct)
{
    while (true)
    {
        _universalFocusMode.Set(_services.Level.PlayerRaft && _services.Level.PlayerRaft->IsInBattle());
        co_await NextFrame();
    }
}

Task<> RiviRuzozuController::FocusHome(IHomeIsland& homeIsland, CancellationToken ct)
{
    co_await _services.Delivery.WaitAndFocusHomeWhenReadyToDeliver(homeIsland, ct);
    _services.Analytics.SendHomeIslandFocus(_services.Level.Report());
}
}

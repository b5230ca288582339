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
}

RiviRuzozuController::RiviRuzozuController(
    LevelState& level, LevelFleet& fleet, LevelScreens& screens, LevelRewards& rewards, HomeDelivery& delivery,
    RaftStats& stats, ObjectiveController& objective, IRaftController& rafts, ILevelController& levels,
    IRiviRuzozuAnalyticsController& analytics, IAddressableResourcesProvider<RiviRuzozuConfig>& configProvider,
    IUniversalMetaController& meta, IScenesController& scenes, IJoystickController& joystick,
    ICameraController& cameras, ILoadingScreenController& loadingScreen, ISaveStateController& saveState,
    ISoftCurrencyController& softCurrency, IUIBlockerController& uiBlocker, IBoostTokensController& boostTokens,
    ITargetFrameRateController& frameRate, IInterstitialAdsController& interstitials,
    IMissionSystemController& missions)
    : _level(level),
      _fleet(fleet),
      _screens(screens),
      _rewards(rewards),
      _delivery(delivery),
      _stats(stats),
      _objective(objective),
      _rafts(rafts),
      _levels(levels),
      _analytics(analytics),
      _configProvider(configProvider),
      _meta(meta),
      _scenes(scenes),
      _joystick(joystick),
      _cameras(cameras),
      _loadingScreen(loadingScreen),
      _saveState(saveState),
      _softCurrency(softCurrency),
      _uiBlocker(uiBlocker),
      _boostTokens(boostTokens),
      _frameRate(frameRate),
      _interstitials(interstitials),
      _missions(missions)
{
}

Task<GameId> RiviRuzozuController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); }, std::move(ct));
}

Task<> RiviRuzozuController::RunInternal(CancellationToken ct)
{
    const RiviRuzozuConfig* const config = co_await _configProvider.Get(ct);
    if (!config)
    {
        throw std::runtime_error(fmt::format("No configuration of {} was found.", RiviRuzozuConstants::TITLE));
    }
    const ReadOnlyProperty<UIState> joystick = _joystick.ShowUI(true);
    co_await First(joystick, [](UIState state) { return state == UIState::Idle; });

    // Only the play of a level lifts it, and blocking screens do for themselves.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    while (!ct.IsCancelled())
    {
        // A level's screens, flows and subscriptions end with this, on every way out.
        CancellationSource level{ct};
        const Utils::Scope end{[&level] { level.Cancel(); }};
        co_await LevelLoop(*config, level.Token());
    }
}

Task<> RiviRuzozuController::LevelLoop(const RiviRuzozuConfig& config, CancellationToken ct)
{
    BeginLevel(config);
    const auto scene = co_await _scenes.LoadScene(GAME_SCENE, ct);
    _rafts.SetupAfterSceneLoad();
    _cameras.SetupFromCurrentScene();
    _levels.LoadLevel(_level.LevelIndex());
    const PlayerSpawnPoint* const start = _levels.GetPlayerSpawnPoint();
    const auto startupCamera = start ? start->PushStartupCamera(_cameras) : Utils::Scope{};

    co_await _fleet.Launch(config, ct);
    UniversalMetaBattleDisablerTask(ct).Forget();
    co_await OpenScreens(ct);
    co_await _loadingScreen.HideLoadingScreen(ct);

    const auto adBlock = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    const auto followCamera = _level.PlayerRaft ? _rafts.FollowRaftWithCamera(*_level.PlayerRaft) : Utils::Scope{};
    co_await _meta.HandleAnyPendingProcess(ct);
    if (_level.LevelIndex() > 0)
    {
        co_await _boostTokens.TryProvideFreeTutorialTokens(ct);
    }

    co_await Play(ct);
    co_await SettleOutcome(ct);

    co_await _interstitials.TryShowAdIfRulesAllow(ct);
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    _missions.FlushMissionState();
    co_await scene->DisposeAsync();
}

void RiviRuzozuController::BeginLevel(const RiviRuzozuConfig& config)
{
    _stats.Setup(config);
    _level.Begin();
    _analytics.SendLevelStart(_level.Report().Attempt);
    _objective.SetCollected(0);
    // The last level may have ended in a battle.
    _universalFocusMode.Set(false);
}

Task<> RiviRuzozuController::OpenScreens(CancellationToken ct)
{
    IHomeIsland* const homeIsland = _levels.GetHomeIsland();
    _screens.ShowOverlays(homeIsland, ct);
    if (_level.PlayerRaft && homeIsland)
    {
        FocusHome(*homeIsland, ct).Forget();
    }
    co_await _screens.ShowUpgradeUI(_universalFocusMode, ct);
    co_await _meta.OpenUniversalMetaUI(_universalFocusMode, ct);
}

Task<> RiviRuzozuController::Play(CancellationToken ct)
{
    const auto input = _uiBlocker.AddUIBlock(UIBlockType::None);
    const auto frameRate = _frameRate.AddTarget(FrameRate::High);

    const auto isDecided = [this]
    {
        _level.IsCompleted |= Utils::DeveloperHolds(Key::N);
        return _level.IsCompleted || _level.IsFailed;
    };
    if (co_await Race(WaitUntil(isDecided), Next(_meta.NextGame())) == 1)
    {
        _analytics.SendLevelCancel(_level.Report());
    }
    _level.IsOver = true;
    co_await _level.WaitUntilNothingIsBlockingGameplay(ct);
}

Task<> RiviRuzozuController::SettleOutcome(CancellationToken ct)
{
    if (_level.IsCompleted)
    {
        _rewards.StopPayingPlayer();
        _analytics.SendLevelWin(_level.Report());
        // Apart from the coins, for the wallet would refuse a reward of 0 with all that it carries.
        _saveState.ModifyState(LevelUpCommand{});
        _softCurrency.AddSoftCurrency(_levels.GetSoftCurrencyReward(), true);
        co_await _screens.ShowLevelCompletedUI(ct);
    }
    else if (_level.IsFailed)
    {
        _analytics.SendLevelFail(_level.Report());
        _saveState.ModifyState(LevelFailCommand{});
        co_await _screens.ShowLevelFailedUI(ct);
    }
}

Task<> RiviRuzozuController::UniversalMetaBattleDisablerTask(CancellationToken ct)
{
    while (true)
    {
        _universalFocusMode.Set(_level.PlayerRaft && _level.PlayerRaft->IsInBattle());
        co_await NextFrame();
    }
}

Task<> RiviRuzozuController::FocusHome(IHomeIsland& homeIsland, CancellationToken ct)
{
    co_await _delivery.WaitAndFocusHomeWhenReadyToDeliver(homeIsland, ct);
    _analytics.SendHomeIslandFocus(_level.Report());
}
}

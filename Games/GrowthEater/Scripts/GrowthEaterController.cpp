#include "Games/GrowthEater/Scripts/GrowthEaterController.h"

#include "Engine/Tasks/Waits.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"
#include "Utils/Scope.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <utility>

namespace Corvalenta::GrowthEater
{
using namespace Application;
using namespace Shared;

GrowthEaterController::GrowthEaterController(
    IAddressableResourcesProvider<GrowthEaterConfig>& config, IAddressableResourcesProvider<SoundsConfig>& sounds,
    GrowthEaterSession& session, GrowthEaterLevelController& level, GrowthEaterLevelEnd& levelEnd,
    GrowthEaterUpgrades& upgrades, GrowthEaterSkins& skins, GrowthEaterAdvertisementController& ads,
    GrowthEaterAnalyticsController& analytics, IUIController& ui, ILoadingScreenController& loadingScreen,
    ITargetFrameRateController& frameRate, IPlayerCharacterCustomizationController& customization,
    IScenesController& scenes, ISceneEnginesController& sceneEngines, ICameraController& cameras,
    IJoystickController& joystick, IUniversalMetaController& meta)
    : _config(config),
      _sounds(sounds),
      _session(session),
      _level(level),
      _levelEnd(levelEnd),
      _upgrades(upgrades),
      _skins(skins),
      _ads(ads),
      _analytics(analytics),
      _ui(ui),
      _loadingScreen(loadingScreen),
      _frameRate(frameRate),
      _customization(customization),
      _scenes(scenes),
      _sceneEngines(sceneEngines),
      _cameras(cameras),
      _joystick(joystick),
      _meta(meta),
      _record(session.Record())
{
}

Task<GameId> GrowthEaterController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); }, std::move(ct));
}

Task<> GrowthEaterController::RunInternal(CancellationToken ct)
{
    const auto rate = _frameRate.AddTarget(FrameRate::Low);
    // First, so that it lies below all other screens.
    const ReadOnlyProperty<UIState> joystick = _joystick.ShowUI(true, ct);
    co_await First(joystick, [](UIState state) { return state == UIState::Idle; });
    _joystick.SetJoystickEnabled(false);

    const SoundsConfig* const sounds = co_await _sounds.Get(ct);
    const GrowthEaterConfig* const config = co_await _config.Get(ct);
    if (!config)
    {
        throw std::runtime_error{"The main configuration of GrowthEater could not be loaded."};
    }
    while (true)
    {
        co_await NextFrame();
        // A level's screens and subscriptions end with this, on every way out.
        CancellationSource level{ct};
        const Utils::Scope end{[&level] { level.Cancel(); }};
        _session.BeginLevel(*config, sounds);
        co_await PlayLevel(level.Token());
    }
}

Task<> GrowthEaterController::PlayLevel(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene("GrowthEater/Scene", ct);
    _cameras.SetupFromCurrentScene();
    const Ref<GrowthEaterLevelEngine> world = _sceneEngines.GetEngineAtSceneRoot<GrowthEaterLevelEngine>();
    const Ref<GrowthEaterPlayerEngine> player = _sceneEngines.GetEngineAtSceneRoot<GrowthEaterPlayerEngine>();
    // Before the scene goes, whose engine alone knows the map.
    const Utils::Scope unloadMap{[world]
                                 {
                                     if (world)
                                     {
                                         world->DisposeLevel().Forget();
                                     }
                                 }};

    co_await SetUpPlayer(*player, ct);
    co_await _level.LoadLevel(*world, *player, ct);
    co_await RunMenu(ct);
    const int extendCount = co_await RunEating(ct);
    co_await _levelEnd.Run(extendCount, ct);
    co_await scene->DisposeAsync();
}

Task<> GrowthEaterController::SetUpPlayer(GrowthEaterPlayerEngine& player, CancellationToken ct)
{
    _joystick.Pressed().Subscribe(&player, &GrowthEaterPlayerEngine::MovementStarted);
    _joystick.DirectionChanged().Subscribe(&player, &GrowthEaterPlayerEngine::MovementChanged);
    _joystick.Released().Subscribe(&player, &GrowthEaterPlayerEngine::MovementEnded);
    _cameras.ApplyCamera(player.InitialCamera());
    co_await player.Initialize(_session, _skins.GetWardrobe(), ct);
    _customization.CurrentAppearance().OnChange(&player, &GrowthEaterPlayerEngine::ReloadSkin);
}

Task<> GrowthEaterController::RunMenu(CancellationToken ct)
{
    _ui.ShowUI(std::make_shared<GrowthEaterLevelUIHandle>(_session, _upgrades, ct), ct).Forget();
    const auto menu = std::make_shared<GrowthEaterMenuUIHandle>(_session, _upgrades, _skins, ct);
    _ui.ShowUI(menu, ct).Forget();
    co_await _meta.OpenUniversalMetaUI(_isInFocusMode, ct);
    _isInFocusMode = false;
    co_await _loadingScreen.HideLoadingScreen(ct);

    const auto rate = _frameRate.AddTarget(FrameRate::Default);
    _analytics.SendLoadLevel(_record.Level, _record.LevelBossFights);
    // The level on which upgrades are learnt is left alone.
    if (_record.Level != 2)
    {
        co_await _meta.HandleAnyPendingProcess(ct);
    }
    co_await _upgrades.RunTutorials(menu, ct);
    _cameras.ApplyCamera(_level.PlayerEngine().PlayerCamera());
    co_await menu->WaitUntilHide(ct);
}

Task<int> GrowthEaterController::RunEating(CancellationToken ct)
{
    _frameRate.ResetFrameRateTracking();
    const auto rate = _frameRate.AddTarget(FrameRate::High);
    _session.Apply(GrowthEaterStartLevelAttemptCommand{});
    _level.ActivateLevel(ct);
    _isInFocusMode = true;

    const GrowthEaterLevelState& state = _session.State();
    const bool hasTimer = !_session.LevelConfig().DisableTimer;
    int extendCount = 0;
    while (true)
    {
        _joystick.SetJoystickEnabled(true);
        co_await WaitUntil([this] { return _level.PlayerEngine().HasMovedSinceLoad; });
        ReportStart();
        _level.SetLevelPause(false);
        co_await WaitUntil([&] { return hasTimer ? !state.HasTimeLeft() : state.CanPlayerKillBoss(); });
        if (!hasTimer || extendCount > 0 || !co_await OfferMoreTime(extendCount, ct))
        {
            break;
        }
        ++extendCount;
    }

    _frameRate.SendFrameRateTrackingReport(GAME_ID, "ge_level");
    _joystick.SetJoystickEnabled(false);
    _level.PlayerEngine().HasMovedSinceLoad = false;
    _level.SetLevelPause(true);
    co_return extendCount;
}

void GrowthEaterController::ReportStart()
{
    const GrowthEaterLevelState& state = _session.State();
    const std::string& skin = state.SelectedSkinId.Get();
    _analytics.SendStartLevel(_record.Level, _record.LevelBossFights, skin, _session.GetSkinLevel(skin),
                              _upgrades.GetActiveBoostTypes(), state.PlayerSizeLevel.Get(), state.PlayerTimeLevel.Get(),
                              state.PlayerExpLevel.Get());
}

Task<bool> GrowthEaterController::OfferMoreTime(int extendCount, CancellationToken ct)
{
    const auto offer = std::make_shared<GrowthEaterTimeOutUIHandle>(_session);
    _analytics.SendShowTimeExtensionPopup(_record.Level, _record.LevelBossFights, extendCount);
    co_await _ui.AwaitUI(offer, ct);
    if (!offer->AdButtonClicked || !co_await _ads.ShowTimeAdvertisement(ct))
    {
        co_return false;
    }
    _analytics.SendContinueLevel(_record.Level, _record.LevelBossFights, extendCount);
    _level.AddTime(_session.Config().TimeAdRewardSeconds);
    co_return true;
}
}

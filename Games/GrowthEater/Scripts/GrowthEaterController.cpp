/*
 * Runs the game as an endless series of levels. `RunInternal` prepares the joystick and the
 * configurations once, then begins each level in the session and hands it to `PlayLevel`. That
 * method loads the scene, shows the menu, lets the player eat, and passes the number of time
 * extensions on to `GrowthEaterLevelEnd`. The phases share the session's state, so `BeginLevel`
 * must come before anything that shows or plays a level.
 */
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

GrowthEaterController::GrowthEaterController(Services services)
    : _services(services), _record(services.Session.Record())
{
}

Task<GameId> GrowthEaterController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> GrowthEaterController::RunInternal(CancellationToken ct)
{
    const auto rate = _services.FrameRate.AddTarget(FrameRate::Low);
    // Must be opened first, so that it lies below all other screens.
    const ReadOnlyProperty<UIState> joystick = _services.Joystick.ShowUI(/*shouldShowTutorial=*/true, ct);
    co_await First(joystick, [](UIState state) { return state == UIState::Idle; });
    // Stays off through loading and menu, until `RunEating` turns it on.
    _services.Joystick.SetJoystickEnabled(false);

    const SoundsConfig* const sounds = co_await _services.Sounds.Get(ct);
    const GrowthEaterConfig* const config = co_await _services.Config.Get(ct);
    // No level can begin without this configuration, since `BeginLevel` takes it by reference.
    if (!config)
    {
        throw std::runtime_error{"The main configuration of GrowthEater could not be loaded."};
    }
    // The loop has no exit of its own. It ends by cancellation or by an exception.
    while (true)
    {
        co_await NextFrame();
        // The level's screens and subscriptions end when this scope does, however the level ends.
        CancellationSource level{ct};
        // Declared after `level`, so it runs while the source still exists.
        const Utils::Scope end{[&level] { level.Cancel(); }};
        _services.Session.BeginLevel(*config, sounds);
        co_await PlayLevel(level.Token());
    }
}

Task<> GrowthEaterController::PlayLevel(CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene("GrowthEater/Scene", ct);
    _services.Cameras.SetupFromCurrentScene();
    const Ref<GrowthEaterLevelEngine> world = _services.SceneEngines.RequireEngineAtSceneRoot<GrowthEaterLevelEngine>();
    const Ref<GrowthEaterPlayerEngine> player =
        _services.SceneEngines.RequireEngineAtSceneRoot<GrowthEaterPlayerEngine>();
    // The map must be unloaded before the scene, because only the scene's engine knows it.
    const Utils::Scope unloadMap{[world]
                                 {
                                     // After a normal end the scene has already been disposed of,
                                     // so the engine may be gone by now.
                                     if (world)
                                     {
                                         world->DisposeLevel().Forget();
                                     }
                                 }};

    co_await SetUpPlayer(*player, ct);
    co_await _services.Level.LoadLevel(*world, *player, ct);
    co_await RunMenu(ct);
    const int extendCount = co_await RunEating(ct);
    // Returns with the loading screen shown, which hides the change of scenes.
    co_await _services.LevelEnd.Run(extendCount, ct);
    co_await scene->DisposeAsync();
}

Task<> GrowthEaterController::SetUpPlayer(GrowthEaterPlayerEngine& player, CancellationToken ct)
{
    // The joystick is opened once for all levels, but each scene brings a new player, so every
    // level subscribes again.
    _services.Joystick.Pressed().Subscribe(&player, &GrowthEaterPlayerEngine::MovementStarted);
    _services.Joystick.DirectionChanged().Subscribe(&player, &GrowthEaterPlayerEngine::MovementChanged);
    _services.Joystick.Released().Subscribe(&player, &GrowthEaterPlayerEngine::MovementEnded);
    _services.Cameras.ApplyCamera(player.InitialCamera());
    co_await player.Initialize(_services.Session, _services.Skins.GetWardrobe(), ct);
    // Subscribed only after `Initialize`, so a change of appearance cannot reload the skin of a
    // player that is not set up yet.
    _services.Customization.CurrentAppearance().OnChange(&player, &GrowthEaterPlayerEngine::ReloadSkin);
}

Task<> GrowthEaterController::RunMenu(CancellationToken ct)
{
    // Opened before the menu so that it lies below it.
    _services.UI.ShowUI(std::make_shared<GrowthEaterLevelUIHandle>(_services.Session, _services.Upgrades, ct), ct)
        .Forget();
    const auto menu =
        std::make_shared<GrowthEaterMenuUIHandle>(_services.Session, _services.Upgrades, _services.Skins, ct);
    _services.UI.ShowUI(menu, ct).Forget();
    // The flag is true if a level has been played just before. It is cleared once the shell has
    // received it.
    co_await _services.Meta.OpenUniversalMetaUI(_isInFocusMode, ct);
    _isInFocusMode = false;
    // Hidden only now, when the menu and the shell's screens are in place.
    co_await _services.LoadingScreen.HideLoadingScreen(ct);

    const auto rate = _services.FrameRate.AddTarget(FrameRate::Default);
    _services.Analytics.SendLoadLevel(_record.Level, _record.LevelBossFights);
    // In this level the player learns the upgrades, so the shell must not interrupt.
    if (_record.Level != GrowthEaterStatic::FIRST_LEVEL_WITH_UPGRADES)
    {
        co_await _services.Meta.HandleAnyPendingProcess(ct);
    }
    co_await _services.Upgrades.RunTutorials(menu, ct);
    _services.Cameras.ApplyCamera(_services.Level.PlayerEngine().PlayerCamera());
    // The eating phase starts when the menu has gone, so this wait decides when `RunMenu` ends.
    co_await menu->WaitUntilHide(ct);
}

Task<int> GrowthEaterController::RunEating(CancellationToken ct)
{
    // Starts a new measurement, which the report at the end of this method closes. Menu and
    // loading are thus left out.
    _services.FrameRate.ResetFrameRateTracking();
    const auto rate = _services.FrameRate.AddTarget(FrameRate::High);
    _services.Session.Apply(GrowthEaterStartLevelAttemptCommand{});
    // The clock starts when the player begins to walk.
    _services.Level.SetLevelPause(true);
    _services.Level.ActivateLevel(ct);
    _isInFocusMode = true;

    const GrowthEaterLevelState& state = _services.Session.State();
    const bool hasTimer = !_services.Session.LevelConfig().DisableTimer;
    int extendCount = 0;
    while (true)
    {
        _services.Joystick.SetJoystickEnabled(true);
        co_await WaitUntil([this] { return _services.Level.PlayerEngine().HasMovedSinceLoad; });
        ReportStart();
        _services.Level.SetLevelPause(false);
        // With a timer the run lasts until the time is up, even if the player could beat the boss
        // earlier. Without one it ends as soon as he could.
        co_await WaitUntil([&] { return hasTimer ? !state.HasTimeLeft() : state.CanPlayerKillBoss(); });
        // More time is offered only once.
        if (!hasTimer || extendCount > 0 || !co_await OfferMoreTime(extendCount, ct))
        {
            break;
        }
        // Goes from 0 to 1 at most. The next time the clock runs out, the condition above ends the
        // loop without another offer.
        ++extendCount;
    }

    _services.FrameRate.SendFrameRateTrackingReport(GAME_ID, "ge_level");
    // Input and level stop here, before `GrowthEaterLevelEnd` takes over.
    _services.Joystick.SetJoystickEnabled(false);
    _services.Level.PlayerEngine().HasMovedSinceLoad = false;
    _services.Level.SetLevelPause(true);
    co_return extendCount;
}

void GrowthEaterController::ReportStart()
{
    const GrowthEaterLevelState& state = _services.Session.State();
    const std::string& skin = state.SelectedSkinId.Get();
    _services.Analytics.SendStartLevel(_record.Level, _record.LevelBossFights, skin,
                                       _services.Session.GetSkinLevel(skin), _services.Upgrades.GetActiveBoostTypes(),
                                       state.PlayerSizeLevel.Get(), state.PlayerTimeLevel.Get(),
                                       state.PlayerExpLevel.Get());
}

Task<bool> GrowthEaterController::OfferMoreTime(int extendCount, CancellationToken ct)
{
    const auto offer = std::make_shared<GrowthEaterTimeOutUIHandle>(_services.Session);
    _services.Analytics.SendShowTimeExtensionPopup(_record.Level, _record.LevelBossFights, extendCount);
    // Waits for the player's answer, which the handle then holds in `AdButtonClicked`.
    co_await _services.UI.AwaitUI(offer, ct);
    // Without a click no advertisement is shown. Declining and an advertisement without a reward
    // both end the run.
    if (!offer->AdButtonClicked || !co_await _services.Ads.ShowTimeAdvertisement(ct))
    {
        co_return false;
    }
    // `extendCount` is still the old number here, because the caller raises it only after this
    // method has returned true.
    _services.Analytics.SendContinueLevel(_record.Level, _record.LevelBossFights, extendCount);
    _services.Level.AddTime(_services.Session.Config().TimeAdRewardSeconds);
    co_return true;
}
}

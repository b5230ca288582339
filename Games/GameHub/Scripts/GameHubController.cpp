/*
 * Runs the hub as a race between two tasks: one waits for a game chosen in the shell, the other
 * shows house after house until a room's game starts. A house run loads the scene, creates the
 * house state, sets up the services and plays until there is a next game or another house to show.
 * Two pointers outlive a run: the friend to visit next, and the visit whose end is still to be
 * reported. Whatever a run starts must stop before its scene and house go.
 */
#include "Games/GameHub/Scripts/GameHubController.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Utils/Scope.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
constexpr double SecondsToGoIntoGame = 2;
}

Task<GameId> GameHubController::Run(CancellationToken ct)
{
    // The first task to finish supplies the game. `WaitWithoutHouse` depends on this, as its wait
    // can end only from outside.
    co_return co_await Race([this](CancellationToken run) { return WaitForChosenGame(std::move(run)); },
                            [this](CancellationToken run) { return RunHouses(std::move(run)); });
}

Task<GameId> GameHubController::WaitForChosenGame(CancellationToken ct)
{
    // A request for the hub itself is ignored, since the hub is already running.
    const GameId chosen = co_await Next(_services.GameSelection.NextGameRequested(),
                                        [](const GameId& id) { return id != GameHubGameId(); });
    // Held until this task ends, so the player can't act in the house while the loading screen
    // comes up.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _services.LoadingScreen.ShowLoadingScreenWithGameInfo(_services.Games.GetGameInfo(chosen), ct);
    // If this task wins the race, the house run doesn't reach its own report, so the visit is
    // closed here.
    ReportEndOfVisit();
    co_return chosen;
}

Task<GameId> GameHubController::RunHouses(CancellationToken ct)
{
    while (!ct.IsCancelled())
    {
        if (const NextGame next = co_await RunGameHubFlow(ct))
        {
            co_return *next;
        }
        // By now the run has let go of its house and scene, so their assets can be freed before
        // the next house loads.
        co_await ReleaseUnused();
        co_await NextFrame();
    }
    co_return GameHubGameId();
}

Task<GameHubController::NextGame> GameHubController::RunGameHubFlow(CancellationToken ct)
{
    // Stays for the whole run. `PlayInHouse` and `WaitWithoutHouse` add a block of type `None` for
    // the time in which the player may act.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _services.Sounds.Load(ct);
    _services.SaveState.ModifyState(MarkGameHubSeenCommand{});

    // The order of these three matters, because they are destroyed in reverse: first everything that the run has begun,
    // then the scene, then the model that both refer to.
    std::shared_ptr<HouseState> house;
    const auto scene = co_await _services.Scenes.LoadScene("GameHub/House", ct);
    CancellationSource run{ct};
    // Covers the exits by exception or cancellation. On the normal path, `End` below cancels the
    // run earlier.
    Utils::Scope running{[&run] { run.Cancel(); }};

    _services.Cameras.SetupFromCurrentScene();
    const HouseConfig* const config = co_await _services.Config.Get(ct);
    auto& engine = _services.SceneEngines.RequireEngineAtSceneRoot<IGameHubEngine>();
    if (!config)
    {
        LogError("The game hub has no house configuration.");
        // This call never returns, so a null `config` doesn't reach the dereference below.
        co_await WaitWithoutHouse(ct);
    }

    house = _services.Progress.CreateHouseState(*config, _socialPlayerConfig);
    co_await SetupHouse(*house, engine, run.Token());
    const NextGame next = co_await PlayInHouse(*house, engine, run.Token());
    ReportEndOfVisit();

    co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    // The loading screen now hides the house. The run's loops and subscriptions must stop here,
    // before the scene they use is disposed.
    running.End();
    co_await scene->DisposeAsync();
    co_return next;
}

// Never returns, and ends only when the player chooses another game.
Task<> GameHubController::WaitWithoutHouse(CancellationToken ct)
{
    // The player needs a visible screen and working input to choose another game, which is the
    // only way out.
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    const auto input = _services.UIBlocker.AddUIBlock(UIBlockType::None);
    co_await Forever();
}

Task<> GameHubController::SetupHouse(HouseState& house, IGameHubEngine& engine, CancellationToken ct)
{
    _services.Progress.UpdateRoomTimerStatuses(house, ct).Forget();
    // This has to come before `engine.Setup`, whose exit reports the room controller must sort
    // out, and before `OpenScreens`, because the room overlay needs the house and the engine
    // stored here.
    _services.GameRooms.Setup(house, engine, ct);
    // Purchases and the exit zone update belong to the player's own house. A visitor gets neither.
    if (!house.IsVisitorMode())
    {
        _services.Progress.UpdateExitZone(house);
        _services.GameRooms.RoomBuilt().Subscribe(ct, [this, &house] { _services.Progress.UpdateExitZone(house); });
        engine.PlayerEnteredPurchaseZone().Subscribe(
            ct, [this, &house, &engine, ct](const RoomState* room)
            { _services.Purchases.StartPurchaseFlowForRoom(engine, house, *room, ct); });
    }
    engine.Setup(house);
    co_await _services.Character.SetupFromCurrentScene(engine.StartPosition(), ct);
    _services.Chests.SetupAfterSceneLoad(engine, ct);
    _services.Chests.RegisterChestOpenCallbackHandler(_services.Progress);

    co_await OpenScreens(ct);
    _services.Character.ActivateCharacterCamera();
    // Started last, when the callout screen is already shown.
    _services.Visitors.RunVisitorLoop(house, ct).Forget();
}

// Screens opened later lie on top of earlier ones, so the order matters.
Task<> GameHubController::OpenScreens(CancellationToken ct)
{
    std::vector<Task<>> screens;
    screens.push_back(OpenJoystick(ct));
    screens.push_back(_services.GameRooms.OpenOverlayUIAndWaitUntilShown(ct));
    screens.push_back(_services.Visitors.OpenCalloutUIAndWaitUntilShown(ct));
    // A visitor sees the visiting overlay in place of the chests and the hub's own screen.
    if (_socialPlayerConfig)
    {
        screens.push_back(_services.Social.OpenVisitingOverlayUIAndWaitUntilShown(*_socialPlayerConfig, ct));
    }
    else
    {
        screens.push_back(_services.Chests.OpenOverlayUIAndWaitUntilShown(ct));
        screens.push_back(_services.HubUI.OpenGameHubUI(ct));
    }
    co_await WhenAll(std::move(screens));
}

Task<> GameHubController::OpenJoystick(CancellationToken ct)
{
    const ReadOnlyProperty<UIState> state = _services.Joystick.ShowUI(/*shouldShowTutorial=*/true, ct);
    // Compares by the order of the enumerators, so a state after `Idle` also counts as shown.
    co_await First(state, [](UIState now) { return now >= UIState::Idle; });
}

Task<GameHubController::NextGame> GameHubController::PlayInHouse(HouseState& house, IGameHubEngine& engine,
                                                                 CancellationToken ct)
{
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    if (house.IsVisitorMode())
    {
        // Kept apart from `_socialPlayerConfig`, which is cleared when the player leaves, before
        // the end of the visit is reported with the same name.
        _reportedVisit = _socialPlayerConfig;
        _services.Analytics.SendVisitPlayer(_reportedVisit->DisplayName);
    }
    else
    {
        _services.Progress.TryLevelUp();
        co_await _services.Chests.TrySpawnPendingChests(ct);
    }

    const auto input = _services.UIBlocker.AddUIBlock(UIBlockType::None);
    // Tutorials run to their end before the race below starts. A play request made during one is
    // kept by the room controller.
    co_await _services.Tutorial.TryShowTutorialsOnEntry(house, engine, ct);
    co_return co_await Race(
        [&](CancellationToken wait) { return WaitForGameHubPlayGameResult(engine, std::move(wait)); },
        [&](CancellationToken wait) { return WaitForGameHubExitHouseResult(house, engine, std::move(wait)); });
}

Task<GameHubController::NextGame> GameHubController::WaitForGameHubPlayGameResult(IGameHubEngine& engine,
                                                                                  CancellationToken ct)
{
    const RoomState* const room = co_await _services.GameRooms.WaitUntilPlayGameRequested(ct);
    // An empty result ends the race too. `_socialPlayerConfig` is unchanged then, so the next run
    // shows the same house again.
    co_return co_await TryPlayRoom(engine, *room, ct);
}

Task<GameHubController::NextGame>
GameHubController::WaitForGameHubExitHouseResult(const HouseState& house, IGameHubEngine& engine, CancellationToken ct)
{
    while (true)
    {
        co_await First(engine.PlayerIsInExitZone(), std::identity{});
        if (house.IsVisitorMode())
        {
            // Leaving a friend's house leads back to the player's own.
            _socialPlayerConfig = nullptr;
            co_return std::nullopt;
        }
        _socialPlayerConfig = co_await _services.Social.ShowAndSelectSocialPlayer(house, ct);
        if (_socialPlayerConfig)
        {
            co_return std::nullopt;
        }
        // The player closed the selection without a choice but still stands in the zone. Without
        // this wait the selection would open again at once.
        co_await First(engine.PlayerIsInExitZone(), std::logical_not{});
    }
}

Task<GameHubController::NextGame> GameHubController::TryPlayRoom(IGameHubEngine& engine, const RoomState& room,
                                                                 CancellationToken ct)
{
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    // A copy, so the game reported and returned after the delay is the one that was assigned at
    // the start.
    const NextGame game = room.AssignedGame().Get();
    const std::optional<Vector3> position = engine.GetGoIntoGameTargetPosition(room);
    if (!game || !position)
    {
        co_return std::nullopt;
    }

    _services.Sounds.Play(&SoundsConfig::EnterGameSound);
    _services.Character.GoIntoGame(*position);
    const Utils::Scope camera = engine.PushFocusGameCamera(room, _services.Cameras);
    co_await Delay(SecondsToGoIntoGame);
    _services.Analytics.SendRoomPlayGame(room.RoomIndex(), *game);
    co_return game;
}

void GameHubController::ReportEndOfVisit()
{
    // The exchange clears the pointer, so a visit is reported as ended once, even if both tasks of
    // the race get here. In the player's own house nothing is sent.
    if (const SocialPlayerConfig* const host = std::exchange(_reportedVisit, nullptr))
    {
        _services.Analytics.SendVisitPlayerExit(host->DisplayName);
    }
}
}

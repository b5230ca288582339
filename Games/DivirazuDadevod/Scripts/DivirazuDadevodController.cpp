/*
 * Runs the game from the loading of its scene until the player goes on to another game. `Run`
 * hands `GameLoop` to the meta controller and returns the id of the next game. The loop loads the
 * scene, finds the engine in it, opens the joystick and the screens, sets up the engine and only
 * then lifts the loading screen. After that it stays in `RunBreaks`.
 */
#include "Games/DivirazuDadevod/Scripts/DivirazuDadevodController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"
#include "Games/DivirazuDadevod/Scripts/UI/DivirazuDadevodUI.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Matches/MatchLoop.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* MainScene = "DivirazuDadevod/Main";
}

DivirazuDadevodController::DivirazuDadevodController(ILoadingScreenController& loadingScreen, IScenesController& scenes,
                                                     ISceneEnginesController& sceneEngines,
                                                     IUniversalMetaController& meta, IUIController& ui,
                                                     IJoystickController& joystick,
                                                     IPlayerCharacterVisualsController& visuals,
                                                     IInterstitialAdsController& interstitials,
                                                     ITargetFrameRateController& frameRate)
    : _loadingScreenController(loadingScreen),
      _scenesController(scenes),
      _sceneEnginesController(sceneEngines),
      _universalMetaController(meta),
      _uiController(ui),
      _joystickController(joystick),
      _playerCharacterVisualsController(visuals),
      _interstitialAdsController(interstitials),
      _targetFrameRateController(frameRate)
{
}

Task<GameId> DivirazuDadevodController::Run(CancellationToken ct)
{
    // The lambda keeps `this`, so the controller has to live until the task has ended.
    return _universalMetaController.RunUntilNextGame([this](CancellationToken run) { return GameLoop(std::move(run)); },
                                                     std::move(ct));
}

Task<> DivirazuDadevodController::GameLoop(CancellationToken ct)
{
    const auto scene = co_await _scenesController.LoadScene(MainScene, ct);
    // Has to follow the loading, because the engine sits at the root of the loaded scene.
    const Ref<SurvivorEngine> engine = _sceneEnginesController.RequireEngineAtSceneRoot<SurvivorEngine>();
    // Focus mode is never used, so the way to the other games stays open during play.
    const Property<bool> isInFocusMode{false};
    // Runs beside the loop, with a token that is cancelled as soon as either `ct` is or the engine
    // is destroyed.
    FollowFocusWithFrameRate(_targetFrameRateController, isInFocusMode,
                             CancellationSource{ct, engine->DestructionToken()}.Token())
        .Forget();

    const auto joystickState = _joystickController.ShowUI(/*shouldShowTutorial=*/true, ct);
    // Compares with `>=`, so the wait also ends if the joystick is already past `Show`.
    co_await First(joystickState, [](UIState state) { return state >= UIState::Show; });
    co_await _universalMetaController.OpenUniversalMetaUI(isInFocusMode, ct);
    // Not waited for, so the engine may be set up while this screen is still opening.
    _uiController.ShowUI(std::make_shared<DivirazuDadevodUIHandle>(*engine), ct).Forget();
    engine->Setup(_uiController, _playerCharacterVisualsController, _joystickController);
    co_await _loadingScreenController.HideLoadingScreen(ct);
    // The engine may be destroyed while this runs. The captured reference is therefore tested
    // first, and a destroyed engine counts as a game that isn't over.
    co_await RunBreaks(
        _universalMetaController, _interstitialAdsController, [engine] { return engine && engine->IsGameOver(); }, ct);
}
}

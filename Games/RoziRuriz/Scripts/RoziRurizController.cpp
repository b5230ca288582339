/*
 * Starts the game and keeps it going until another one is chosen. `Run` hands `GameLoop` to the
 * meta controller, which supplies the token and in the end returns the next game's id. `GameLoop`
 * loads the scene, sets up the engine found at its root, opens the screens from the lowest to the
 * highest, and then removes the loading screen. From there on it handles the breaks.
 */
#include "Games/RoziRuriz/Scripts/RoziRurizController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"
#include "Games/RoziRuriz/Scripts/UI/RoziRurizUI.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Matches/MatchLoop.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>

namespace Corvalenta::RoziRuriz
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* MainScene = "RoziRuriz/Main";
}

RoziRurizController::RoziRurizController(ILoadingScreenController& loadingScreen, IScenesController& scenes,
                                         ISceneEnginesController& sceneEngines,
                                         IInterstitialAdsController& interstitials,
                                         ITargetFrameRateController& frameRate, MatchServices services)
    : _loadingScreen(loadingScreen),
      _scenes(scenes),
      _sceneEngines(sceneEngines),
      _interstitials(interstitials),
      _frameRate(frameRate),
      _services(services)
{
}

Task<GameId> RoziRurizController::Run(CancellationToken ct)
{
    // The lambda keeps `this`, so the controller must live until the returned task has ended.
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return GameLoop(std::move(run)); },
                                           std::move(ct));
}

Task<> RoziRurizController::GameLoop(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene(MainScene, ct);
    const Ref<RoziRurizerEngine> engine = _sceneEngines.RequireEngineAtSceneRoot<RoziRurizerEngine>();
    // Runs beside the loop and is not awaited. It reads a property of the engine, so its token
    // joins the end of the run with the destruction of the engine.
    FollowFocusWithFrameRate(_frameRate, engine->IsInFocusMode(),
                             CancellationSource{ct, engine->DestructionToken()}.Token())
        .Forget();
    // Must come before the game's screen is opened, because that screen asks the engine for the
    // next arena as soon as it is initialized.
    engine->Setup(_services);
    // The joystick's screen takes all touches from those below it, so it must be opened before the others.
    const auto joystickState = _services.Joystick.ShowUI(/*shouldShowTutorial=*/true, ct);
    // States beyond `Show` also end the wait.
    co_await First(joystickState, [](UIState state) { return state >= UIState::Show; });
    co_await _services.Meta.OpenUniversalMetaUI(engine->IsInFocusMode(), ct);
    _services.UI.ShowUI(std::make_shared<RoziRurizUIHandle>(*engine, _services.TweenedIcons), ct).Forget();
    co_await _loadingScreen.HideLoadingScreen(ct);
    // The engine is tested first, because it is gone once its scene is.
    co_await RunBreaks(_services.Meta, _interstitials, [engine] { return engine && engine->IsGameOver(); }, ct);
}
}

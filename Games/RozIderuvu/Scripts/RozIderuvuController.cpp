/*
 * Runs the game from the loading screen until another game is due. `Run` hands `GameLoop` to the
 * meta service, whose task yields the id of the next game. The loop loads the scene, finds the
 * engine at its root, opens the shared screens and then the game's own, and only then hides the
 * loading screen. After that it stays in `RunBreaks`, which asks the engine whether a climb is
 * over.
 */
#include "Games/RozIderuvu/Scripts/RozIderuvuController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"
#include "Games/RozIderuvu/Scripts/UI/RozIderuvuUI.h"
#include "Shared/Scripts/Matches/MatchLoop.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>

namespace Corvalenta::RozIderuvu
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* MainScene = "RozIderuvu/Main";
}

RozIderuvuController::RozIderuvuController(ILoadingScreenController& loadingScreen, IScenesController& scenes,
                                           ISceneEnginesController& sceneEngines,
                                           IInterstitialAdsController& interstitials,
                                           ITargetFrameRateController& frameRate, ClimbServices services)
    : _loadingScreen(loadingScreen),
      _scenes(scenes),
      _sceneEngines(sceneEngines),
      _interstitials(interstitials),
      _frameRate(frameRate),
      _services(services)
{
}

Task<GameId> RozIderuvuController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return GameLoop(std::move(run)); },
                                           std::move(ct));
}

Task<> RozIderuvuController::GameLoop(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene(MainScene, ct);
    const Ref<RozIderuvuEngine> engine = _sceneEngines.RequireEngineAtSceneRoot<RozIderuvuEngine>();
    // Cancelled by the loop's token or by the end of the engine, whichever comes first. The frame
    // rate follower isn't awaited, and would otherwise go on reading the focus mode of a destroyed
    // engine.
    const CancellationSource whileEngineLives{ct, engine->DestructionToken()};
    FollowFocusWithFrameRate(_frameRate, engine->IsInFocusMode(), whileEngineLives.Token()).Forget();
    co_await _services.Meta.OpenUniversalMetaUI(engine->IsInFocusMode(), ct);
    // Must come before the screen, which calls the engine as soon as it opens.
    engine->Setup(_services);
    _services.UI.ShowUI(std::make_shared<RozIderuvuUIHandle>(*engine, _services.TweenedIcons), ct).Forget();
    co_await _loadingScreen.HideLoadingScreen(ct);
    // The engine may be destroyed while this runs, so the lambda tests its `Ref` first. A missing
    // engine counts as a climb that isn't over.
    co_await RunBreaks(_services.Meta, _interstitials, [engine] { return engine && engine->IsGameOver(); }, ct);
}
}

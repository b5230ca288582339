/*
 * Loads the town's scene, connects its engine to the application's services and then stays
 * suspended while the player is in the town. `Run` leaves it to the universal meta to decide when
 * the game ends and which one follows. The cleanup hangs on local objects in `RunGameLoop`, which
 * are destroyed in reverse order: the stores are emptied, the screen is closed, and the scene goes
 * last.
 */
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Tasks/Waits.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

namespace Corvalenta::ZiviVevuzer
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* GAME_SCENE = "ZiviVevuzer.scene";
}

ZiviVevuzerController::ZiviVevuzerController(ILoadingScreenController& loadingScreen,
                                             ISceneEnginesController& sceneEngines, IScenesController& scenes,
                                             IUIController& ui, ISaveStateController& saveState,
                                             IToastsController& toasts, IHapticsController& haptics,
                                             IUniversalMetaController& meta)
    : _loadingScreen(loadingScreen),
      _sceneEngines(sceneEngines),
      _scenes(scenes),
      _ui(ui),
      _saveState(saveState),
      _toasts(toasts),
      _haptics(haptics),
      _meta(meta)
{
}

Task<GameId> ZiviVevuzerController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); }, std::move(ct));
}

Task<> ZiviVevuzerController::RunInternal(CancellationToken ct)
{
    // Not awaited, because the shell's buttons have to stay beside the game loop.
    _meta.OpenUniversalMetaUI(_universalFocusMode, ct).Forget();
    co_await RunGameLoop(ct);
}

Task<> ZiviVevuzerController::RunGameLoop(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene(GAME_SCENE, ct);
    // The screen reads from the scene, so it must be closed before the scene is unloaded, also after an error. This
    // scope ends first.
    CancellationSource screen{ct};
    const Utils::Scope closeScreen{[&screen] { screen.Cancel(); }};
    auto& engine = _sceneEngines.RequireEngineAtSceneRoot<ZiviVevuzerEngine>();
    // The screen loads while `Setup` runs, so it can miss the first updates. The engine repeats
    // them a little later.
    _ui.ShowUI(std::make_shared<ZiviVevuzerUIHandle>(engine), screen.Token()).Forget();
    engine.Setup(_ui, _saveState, _toasts, _haptics);
    // Declared after `Setup`, because emptying the stores needs the blocks and services that it
    // provides. Being the last scope, it runs while the screen and scene still exist.
    const Utils::Scope emptyStores{[&engine] { engine.EmptyStores(); }};
    _loadingScreen.HideLoadingScreen(ct).Forget();
    co_await Forever();
}
}

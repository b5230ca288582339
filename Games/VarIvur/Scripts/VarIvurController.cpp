/*
 * Runs a session of the game: it loads the scene, sets up the cameras and the character, opens the
 * joystick, the meta UI and the greeting card, and then hides the loading screen. The order
 * matters, because the setup steps work on the scene that has just been loaded. Afterwards the
 * session does not end by itself, while `Tick` keeps supplying the frame count that the card
 * shows.
 */
#include "Games/VarIvur/Scripts/VarIvurController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Games/VarIvur/Scripts/Entities/VarIvurEngine.h"
#include "Games/VarIvur/Scripts/Pets/PetEngine.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Greeting/Greeter.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

namespace Corvalenta::VarIvur
{
using namespace Application;

namespace
{
constexpr const char* PET_GAME_SCENE = "VarIvur/Main";
constexpr Vector3 StartingPosition{0, 0, -14}; // the player's, among his pets

// Logs missing engines once for the scene, because the animals themselves ignore that without a message.
void ReportMissingEngines()
{
    const bool hasPets = FindInScenes<PetEngine>(Search::Active) != nullptr;
    const bool hasBars = FindInScenes<VarIvurEngine>(Search::Active) != nullptr;
    if (!hasPets || !hasBars)
    {
        // If only the pets' engine exists, the message names `VarIvurEngine`. If both are missing,
        // one message names both.
        LogError("The scene {} has no {}.", PET_GAME_SCENE,
                 hasPets ? "VarIvurEngine" : (hasBars ? "PetEngine" : "PetEngine and no VarIvurEngine"));
    }
}
}

VarIvurController::VarIvurController(IUIController& uiController, ILoadingScreenController& loadingScreenController,
                                     Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
                                     Shared::ICameraController& cameras, Shared::IPlayerCharacterController& character,
                                     Shared::IJoystickController& joystick, Clock& clock)
    : _uiController(uiController),
      _loadingScreenController(loadingScreenController),
      _meta(meta),
      _scenes(scenes),
      _cameras(cameras),
      _character(character),
      _joystick(joystick),
      _clock(clock)
{
}

Task<GameId> VarIvurController::Run(CancellationToken ct)
{
    // `Play` gets the token that `RunUntilNextGame` hands in, not the outer one. It has no result
    // of its own, so the id of the next game comes from `_meta`. The lambda holds `this`, so the
    // controller must exist until the task has ended.
    return _meta.RunUntilNextGame([this](CancellationToken run) { return Play(std::move(run)); }, std::move(ct));
}

Task<> VarIvurController::Play(CancellationToken ct)
{
    co_await LoadGameScene(ct);
    LogInfo("VarIvur!");
    _joystick.ShowUI(/*shouldShowTutorial=*/true, ct);
    co_await _meta.OpenUniversalMetaUI(ct);
    // Opened last, so that the card covers the joystick until it is closed.
    _uiController.ShowUI(std::make_shared<VarIvurUIHandle>(_frameCount, *this), ct).Forget();
    // Comes after all the setup, so that the scene and its UI are not seen while they are being
    // built.
    co_await _loadingScreenController.HideLoadingScreen(ct);
    // Returning would complete the session's task, although the player has not left yet.
    co_await Forever();
}

Task<> VarIvurController::LoadGameScene(CancellationToken ct)
{
    // Kept in a member, because the handle is needed beyond this call, until `Dispose` releases
    // it.
    _sceneHandle = co_await _scenes.LoadScene(PET_GAME_SCENE, ct);
    // Searches the active scenes, so it can give a useful answer only after the scene has been
    // loaded.
    ReportMissingEngines();
    _cameras.SetupFromCurrentScene();
    co_await _character.SetupFromCurrentScene(StartingPosition, ct);
}

void VarIvurController::Tick()
{
    _frameCount.Set(static_cast<int>(_clock.FrameCount()));
}

// Reached from the card's log button. The card stays open, since only its exit button ends it.
void VarIvurController::OnLog()
{
    LogInfo("Hello World!");
    Shared::Greeter::ReturnHello();
}
}

/*
 * Plays the truck's arrival and departure around a level. Both ways start alike: sound, input
 * block, hidden player and truck camera, then the animation and a fixed wait. They differ at the
 * end, since the arrival puts the player at the origin while the departure leaves the character
 * hidden. `SetUpAfterSceneLoad` has to run first in each scene, because the engine is used without
 * a check.
 */
#include "Games/RaraDuvavad/Scripts/LevelTransition/LevelTransitionController.h"

#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/LevelTransitionEngine.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr double ArrivalSeconds = 1.5; // the truck has stopped by then, and has not driven off yet
constexpr double DepartureSeconds = 1; // the loading screen hides the rest of the truck's way
}

LevelTransitionController::LevelTransitionController(Shared::ISceneEnginesController& sceneEngines,
                                                     IUIBlockerController& uiBlocker,
                                                     Shared::ICameraController& cameras,
                                                     IPlayerCharacterController& player, GameSounds& sounds)
    : _sceneEngines(sceneEngines), _uiBlocker(uiBlocker), _cameras(cameras), _player(player), _sounds(sounds)
{
}

void LevelTransitionController::SetUpAfterSceneLoad()
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<LevelTransitionEngine>();
}

Task<> LevelTransitionController::StartLevelTransition(CancellationToken ct)
{
    _sounds.Play(&SoundsConfig::CarTransitionEnterSound);
    // Held in a local of the coroutine, so input stays blocked across the delay until the function
    // is left.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    Board();
    _engine->StartLevelTransition();
    co_await Delay(ArrivalSeconds);
    // No wait lies between showing and moving the player, so no frame is drawn with the character
    // at the old place.
    _player.ShowPlayer();
    _player.SetPlayerPosition(Vector3(0));
}

Task<> LevelTransitionController::ExitLevelTransition(CancellationToken ct)
{
    _sounds.Play(&SoundsConfig::CarTransitionExitSound);
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    Board();
    _engine->ExitLevelTransition();
    co_await Delay(DepartureSeconds);
}

void LevelTransitionController::Board()
{
    _player.HidePlayer();
    _engine->ActivateCamera(_cameras);
}
}

/*
 * Prepares a freshly loaded scene in two stages by calling the other controllers in a fixed order.
 * The first stage is asynchronous: it waits for the sounds and later for the player's character,
 * and it ends with the joystick switched off. The second stage runs without waiting and fills the
 * level with its saved state. It relies on the first, because the trees are built from the
 * player's strength, which is 0 until the player's scene setup has found its engine.
 */
#include "Games/RaraDuvavad/Scripts/Level/LevelSetupController.h"

#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Environment/EnvironmentEngine.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/ILevelTransitionController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/ITriggerZonesController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::RaraDuvavad
{
LevelSetupController::LevelSetupController(Shared::ISceneEnginesController& sceneEngines,
                                           Shared::ICameraController& cameras, Shared::IJoystickController& joystick,
                                           GameSounds& sounds, IEconomyController& economy, ITreeController& trees,
                                           IPowerUpController& powerUps, IPlayerCharacterController& player,
                                           ITriggerZonesController& zones, ILevelTransitionController& transition,
                                           IWoodLogsController& woodLogs)
    : _sceneEngines(sceneEngines),
      _cameras(cameras),
      _joystick(joystick),
      _sounds(sounds),
      _economy(economy),
      _trees(trees),
      _powerUps(powerUps),
      _player(player),
      _zones(zones),
      _transition(transition),
      _woodLogs(woodLogs)
{
}

Task<> LevelSetupController::SetupSceneFeatures(CancellationToken ct)
{
    co_await _sounds.Load(ct);
    _cameras.SetupFromCurrentScene();
    // Economy and power-ups precede the player, whose setup subscribes to the capacity level and
    // to the speed-up state.
    _economy.SetupAfterSceneLoad();
    _trees.SetupAfterSceneLoad();
    _powerUps.SetupAfterSceneLoad();
    co_await _player.SetupAfterSceneLoad(ct);
    _zones.SetupAfterSceneLoad();
    _transition.SetUpAfterSceneLoad();
    _woodLogs.SetupAfterSceneLoad();
    // Nothing in this class switches the joystick on again, so the caller decides when the player
    // may walk.
    _joystick.SetJoystickEnabled(false);
}

void LevelSetupController::SetupLevelFeatures()
{
    // The logs come before the player, whose level setup asks this controller to spawn the saved
    // logs onto the stack.
    _woodLogs.SetupAfterLevelLoad();
    _powerUps.SetupAfterLevelLoad();
    _trees.SetupAfterLevelLoad(_player.PlayerStrengthAtLevelStart());
    _player.SetupAfterLevelLoad();
    _economy.SetupAfterLevelLoad();
    _sceneEngines.RequireEngineAtSceneRoot<EnvironmentEngine>().SetEnabledForHomePortal(false);
}
}

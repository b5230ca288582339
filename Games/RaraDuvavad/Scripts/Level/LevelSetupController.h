/*
 * Declares the two-stage setup of a scene, which holds no state of its own beyond references to
 * the controllers that it calls. `SetupSceneFeatures` has to complete before `SetupLevelFeatures`
 * is called, and both are needed again for each newly loaded scene.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class ISceneEnginesController;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class IEconomyController;
class ILevelTransitionController;
class IPlayerCharacterController;
class IPowerUpController;
class ITreeController;
class ITriggerZonesController;
class IWoodLogsController;

// Sets up all parts of a new scene and its level, in the order in which they depend on each other.
class LevelSetupController final : public Service
{
public:
    LevelSetupController(Shared::ISceneEnginesController& sceneEngines, Shared::ICameraController& cameras,
                         Shared::IJoystickController& joystick, GameSounds& sounds, IEconomyController& economy,
                         ITreeController& trees, IPowerUpController& powerUps, IPlayerCharacterController& player,
                         ITriggerZonesController& zones, ILevelTransitionController& transition,
                         IWoodLogsController& woodLogs);

    // Await this to its end: the player's part loads visuals, and the zones, the transition and
    // the logs are set up after it.
    Task<> SetupSceneFeatures(CancellationToken ct);
    // Runs to its end in one go, without waiting for anything.
    void SetupLevelFeatures();

private:
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    Shared::IJoystickController& _joystick;
    GameSounds& _sounds;
    IEconomyController& _economy;
    ITreeController& _trees;
    IPowerUpController& _powerUps;
    IPlayerCharacterController& _player;
    ITriggerZonesController& _zones;
    ILevelTransitionController& _transition;
    IWoodLogsController& _woodLogs;
};
}

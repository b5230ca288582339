/*
 * Declares the truck transition, which joins the scene's `LevelTransitionEngine` with the player,
 * the cameras, the sounds and the input block. The controller is a service, whereas the engine
 * belongs to a scene and is looked up after each scene load.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/ILevelTransitionController.h"

namespace Corvalenta::Application
{
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class ISceneEnginesController;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class IPlayerCharacterController;
class LevelTransitionEngine;

class LevelTransitionController final : public Service, public ILevelTransitionController
{
public:
    LevelTransitionController(Shared::ISceneEnginesController& sceneEngines,
                              Application::IUIBlockerController& uiBlocker, Shared::ICameraController& cameras,
                              IPlayerCharacterController& player, GameSounds& sounds);

    void SetUpAfterSceneLoad() override;
    Task<> StartLevelTransition(CancellationToken ct) override;
    Task<> ExitLevelTransition(CancellationToken ct) override;

private:
    /* The common start of both transitions: hides the player and hands the view to the truck's
       camera. */
    void Board();

    Shared::ISceneEnginesController& _sceneEngines;
    Application::IUIBlockerController& _uiBlocker;
    Shared::ICameraController& _cameras;
    IPlayerCharacterController& _player;
    GameSounds& _sounds;
    /* Unset until `SetUpAfterSceneLoad`; both transitions dereference it. */
    Ref<LevelTransitionEngine> _engine;
};
}

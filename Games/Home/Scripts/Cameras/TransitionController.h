#pragma once

#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Cameras/TransitionEngine.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::Home
{
// The flights of the camera: down from the sky at the start, up to the list of games ("the map"), and back. Input is
// blocked meanwhile, but the list can be used before the flight up has ended.
class TransitionController final : public Service
{
public:
    TransitionController(Shared::ISceneEnginesController& sceneEngines, Shared::ICameraController& cameras,
                         Shared::IPlayerCharacterController& character, Application::IUIBlockerController& uiBlocker,
                         Shared::IJoystickController& joystick)
        : _sceneEngines(sceneEngines),
          _cameras(cameras),
          _character(character),
          _uiBlocker(uiBlocker),
          _joystick(joystick)
    {
    }

    Task<> PlayIntroTransition(CancellationToken ct);
    Task<> PlayMapOpenTransition(CancellationToken ct);
    Task<> PlayExitMapTransition(CancellationToken ct);

    const ReadOnlyProperty<bool>& IsPlayingIntroTransition() const { return _isPlayingIntroTransition; }
    // True from the start of the flight up until the flight down has ended. The joystick is off meanwhile.
    const ReadOnlyProperty<bool>& IsMapOpen() const { return _isMapOpen; }

private:
    TransitionEngine& PreparedEngine() const;

    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    Shared::IPlayerCharacterController& _character;
    Application::IUIBlockerController& _uiBlocker;
    Shared::IJoystickController& _joystick;

    Property<bool> _isPlayingIntroTransition{false};
    Property<bool> _isMapOpen{false};
};
}

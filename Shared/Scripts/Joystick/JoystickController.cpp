/*
 * Serves as the joystick's service: it shows the UI through a handle and passes what the UI
 * reports on to the game. The UI calls back through `ICallbacks`, and the handlers here turn those
 * calls into events and the pressed state.
 */
#include "Shared/Scripts/Joystick/JoystickController.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Streams.h"

namespace Corvalenta::Shared
{
using namespace Application;

ReadOnlyProperty<UIState> JoystickController::ShowUI(bool shouldShowTutorial)
{
    return ShowUI(shouldShowTutorial, _lifetime);
}

ReadOnlyProperty<UIState> JoystickController::ShowUI(bool shouldShowTutorial, CancellationToken ct)
{
    const auto isEnabled =
        CombineLatest([](bool isWanted, UIBlockType block) { return isWanted && block == UIBlockType::None; },
                      _isJoystickEnabled, _uiBlocker.CurrentBlockType());
    // Set before the handle is built, so that a UI shown again doesn't start with the wish left by
    // its predecessor.
    _shouldShowJoystickTutorial.Set(shouldShowTutorial);
    const auto handle = std::make_shared<JoystickUIHandle>(
        isEnabled, AndLatest(_shouldShowJoystickTutorial, NotLatest(_isTutorialHidden)),
        static_cast<ICallbacks&>(*this));
    _ui.ShowUI(handle, CancellationSource{ct, _lifetime}.Token()).Forget();
    return handle->State();
}

void JoystickController::HandlePress(Vector2 direction)
{
    // The state changes before the event, so a listener that reads `IsPressed` already sees true.
    _isPressed.Set(true);
    _pressed.Raise(direction);
}

void JoystickController::HandleRelease(Vector2 direction)
{
    _isPressed.Set(false);
    _released.Raise(direction);
    _shouldShowJoystickTutorial.Set(false);
}
}

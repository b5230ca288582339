/*
 * Declares the service that stands between the game and the joystick's UI. Settings flow down as
 * properties, which `ShowUI` combines into the streams of a `JoystickUIHandle`; touches flow back
 * up through the private `ICallbacks` overrides and leave as events. Both controllers are held by
 * reference and must outlive this service.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Joystick/JoystickUI.h"

namespace Corvalenta::Application
{
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class JoystickController final : public Service, public IJoystickController, public JoystickUIHandle::ICallbacks
{
public:
    JoystickController(Application::IUIController& ui, Application::IUIBlockerController& uiBlocker,
                       CancellationToken lifetime)
        : _ui(ui), _uiBlocker(uiBlocker), _lifetime(std::move(lifetime))
    {
    }

    const ReadOnlyProperty<bool>& IsPressed() const override { return _isPressed; }
    const Event<Vector2>& Pressed() const override { return _pressed; }
    const Event<Vector2>& DirectionChanged() const override { return _directionChanged; }
    const Event<Vector2>& Released() const override { return _released; }
    const Event<Vector2>& Tap() const override { return _tap; }

    ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial) override;
    ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial, CancellationToken ct) override;
    /* Only one of two conditions: while `_uiBlocker` reports a block, the joystick stays disabled
       even if this is true. */
    void SetJoystickEnabled(bool isEnabled) override { _isJoystickEnabled.Set(isEnabled); }
    void ShowTutorial() override { _shouldShowJoystickTutorial.Set(true); }
    void SetTutorialHidden(bool isHidden) override { _isTutorialHidden.Set(isHidden); }

private:
    void HandlePress(Vector2 direction) override;
    void HandleDirectionChange(Vector2 direction) override { _directionChanged.Raise(direction); }
    void HandleRelease(Vector2 direction) override;
    void HandleTap(Vector2 screenPosition) override { _tap.Raise(screenPosition); }

    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    CancellationToken _lifetime;

    Property<bool> _isJoystickEnabled{true};
    Property<bool> _shouldShowJoystickTutorial{true};
    /* Kept apart from the wish to show the tutorial, so that hiding it for a while and then
       allowing it again brings it back without another `ShowTutorial`. */
    Property<bool> _isTutorialHidden{false};
    /* True from the moment the finger leaves the dead zone, not from the first touch; a tap never
       sets it. */
    Property<bool> _isPressed{false};
    Event<Vector2> _pressed;
    Event<Vector2> _directionChanged;
    Event<Vector2> _released;
    Event<Vector2> _tap;
};
}

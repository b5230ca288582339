#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class IUIController;
}

namespace Corvalenta::Shared
{
enum class PressStatus
{
    Down = 0,    // a finger is held
    Up = 1,      // the finger was lifted
    Released = 2 // before the first press, and after two fingers have both been lifted
};

// A control for games in which the player holds a finger down to act. Needs no installer: a root node of the game's
// scene has the component, as `"PressInputEngine": {}`.
class IPressInputEngine
{
public:
    // If the control is disabled while a finger is down, the status stays `Down`.
    virtual const ReadOnlyProperty<PressStatus>& GetPressStatus() const = 0;

    // Must be called before `OpenPress`.
    virtual void Initialize(Application::IUIController& ui, CancellationToken ct) = 0;
    // Enables the control and opens its screen, which takes all touches and blocks the screens below it. Returns when
    // that screen has closed.
    virtual Task<> OpenPress(bool showTutorial, CancellationToken token) = 0;
    // False closes the control's screen.
    virtual void SetPressEnabled(bool isEnabled) = 0;

    // The node of this control, as the owner of subscriptions that should end with the scene.
    virtual Node& GetEngine() const = 0;
    // Raised 1.25 s after each press that began while the tutorial's hint was shown.
    virtual const Event<>& TutorialShown() const = 0;

protected:
    ~IPressInputEngine() = default;
};
}

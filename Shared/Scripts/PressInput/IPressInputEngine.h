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
    Up = 1,      // it was lifted
    Released = 2 // at first, and after the lift of a second finger
};

// Hold to act. It sits on a root node of the game's scene, as `"PressInputEngine": {}`, and needs no installer.
class IPressInputEngine
{
public:
    // Stays `Down` where the press is disabled under a finger.
    virtual const ReadOnlyProperty<PressStatus>& GetPressStatus() const = 0;

    // Before `OpenPress`.
    virtual void Initialize(Application::IUIController& ui, CancellationToken ct) = 0;
    // Enables the press and shows its screen, a blocking one that takes all touches. Done when that has closed.
    virtual Task<> OpenPress(bool showTutorial, CancellationToken token) = 0;
    // False closes the screen.
    virtual void SetPressEnabled(bool isEnabled) = 0;

    // For subscriptions that end with the scene.
    virtual Node& GetEngine() const = 0;
    // 1.25 s after each press that began while the hint was shown.
    virtual const Event<>& TutorialShown() const = 0;

protected:
    ~IPressInputEngine() = default;
};
}

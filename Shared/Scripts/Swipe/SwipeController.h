/*
 * Joins the game's side of the swipe control to its screen. The game enables the control and reads
 * the change here, and the screen calls the same object back through `ICallbacks`.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/Swipe/ISwipeController.h"
#include "Shared/Scripts/Swipe/SwipeUI.h"
#include "Shared/Scripts/TouchHint/TouchHint.h"

namespace Corvalenta::Application
{
class IUIController;
}

namespace Corvalenta::Shared
{
class SwipeController final : public Service, public ISwipeController, public SwipeUIHandle::ICallbacks
{
public:
    SwipeController(Application::IUIController& ui, CancellationToken lifetime)
        : _ui(ui), _lifetime(std::move(lifetime))
    {
    }

    const ReadOnlyProperty<float>& HorizontalChange() const override { return _horizontalChange; }
    Task<> OpenControl(bool shouldShowTutorial, CancellationToken ct) override;
    void SetSwipeEnabled(bool isEnabled) override { _isSwipeEnabled.Set(isEnabled); }
    const Event<>& TutorialShown() const override { return _hint.Shown; }

private:
    void OnHorizontalValueChanged(float change) override;

    Application::IUIController& _ui;
    /* Joined with the caller's token in `OpenControl`, since the screen keeps a reference to this
       object. It also ends the wait of a lingering hint. */
    CancellationToken _lifetime;

    /* The screen's swipe area and its hint are active only while this is true. */
    Property<bool> _isSwipeEnabled{false};
    Property<float> _horizontalChange{0};
    TouchHint _hint;
};
}

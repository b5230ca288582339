#pragma once

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class UIController;

// The screen manager that games use. Screens that are shown through it belong to the game, and end with it at the
// latest.
class GameUIController final : public Service, public IUIController, public IDisposable
{
public:
    explicit GameUIController(UIController& ui) : _ui(ui) {}

    Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) override;
    const ReadOnlyProperty<bool>& HasBlockingUIRoots() const override;

    // Closes the game's screens only after its flows have ended. A flow that still ran would take the end of its screen
    // for the player's answer.
    void Dispose() override { _screens.Cancel(); }

private:
    std::vector<IdleScreen> IdleScreens() const override;

    UIController& _ui;
    CancellationSource _screens;
};
}

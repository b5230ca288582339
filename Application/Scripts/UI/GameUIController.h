#pragma once

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class UIController;

// The screen manager as a game gets it: what is shown through it is the game's, and ends with the game at the latest.
class GameUIController final : public Service, public IUIController, public IDisposable
{
public:
    explicit GameUIController(UIController& ui) : _ui(ui) {}

    Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) override;
    const ReadOnlyProperty<bool>& HasBlockingUIRoots() const override;

    // Only now: a flow of the game that still ran would take the end of its screen for the player's answer.
    void Dispose() override { _screens.Cancel(); }

private:
    std::vector<IdleScreen> IdleScreens() const override;

    UIController& _ui;
    CancellationSource _screens;
};
}

/*
 * Keeps the state that the press control and its screen have in common. The game switches
 * `_isPressEnabled` and the screen follows it, while the status travels the other way, from the
 * screen to the game.
 */
#pragma once

#include "Engine/Scene/Component.h"
#include "Shared/Scripts/PressInput/IPressInputEngine.h"
#include "Shared/Scripts/TouchHint/TouchHint.h"

#include <memory>

namespace Corvalenta::Shared
{
class PressInputEngine final : public Component, public IPressInputEngine
{
public:
    const ReadOnlyProperty<PressStatus>& GetPressStatus() const override { return *_pressStatus; }
    void Initialize(Application::IUIController& ui, CancellationToken ct) override;
    Task<> OpenPress(bool showTutorial, CancellationToken token) override;
    void SetPressEnabled(bool isEnabled) override { _isPressEnabled.Set(isEnabled); }
    Node& GetEngine() const override { return GetNode(); }
    const Event<>& TutorialShown() const override { return _hint.Shown; }

private:
    void OnStatus(PressStatus status);

    Application::IUIController* _ui = nullptr;
    // Ends the wait of a lingering hint. The screen depends on the tokens in `OpenPress` instead.
    CancellationToken _lifetime;
    // Setting it to false lets the screen's `Idle` return.
    Property<bool> _isPressEnabled{false};
    // Shared with the control's screen, which sets the value.
    std::shared_ptr<Property<PressStatus>> _pressStatus =
        std::make_shared<Property<PressStatus>>(PressStatus::Released);
    TouchHint _hint;
};
}

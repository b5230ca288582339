/*
 * Declares a screen with two buttons, whose answer travels back to the opener through a property
 * of the handle.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Reactive/Property.h"

#include <string_view>

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::RaraDuvavad
{
// Asks whether the player wants to go home. Nothing in the game opens this screen.
class GoHomeConfirmationUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "RaraDuvavad/GoHomeConfirmationUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Starts as false, so a screen that ends without a click counts as a refusal. Read it after
    // the screen is done.
    Property<bool> HasConfirmedToGoHomeResult{false};
};

class GoHomeConfirmationUIRoot final : public Application::UIRoot<GoHomeConfirmationUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Idle(CancellationToken ct) override;

    Ref<Button> _goHomeButton;
    Ref<Button> _closeButton;
};
}

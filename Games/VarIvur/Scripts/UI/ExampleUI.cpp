/*
 * Shows a frame count that follows the handle's property, passes clicks on the log button to the
 * handle's callbacks, and finishes when the exit button is clicked.
 */
#include "Games/VarIvur/Scripts/UI/ExampleUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::VarIvur
{
COMPONENT(ExampleUIRoot, UIRootBase, _logButton, _exitButton, _frameCountText)

void ExampleUIRoot::Init()
{
    _frameCountText->Follow(Handle().FrameCount, "{}");
    _logButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnLog(); });
}

Task<> ExampleUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_exitButton);
}

bool ExampleUIRoot::HandleAndroidBackButton()
{
    // Goes through the button itself, so that `Idle` completes in the same way as after a click.
    _exitButton->Click();
    return true;
}
}

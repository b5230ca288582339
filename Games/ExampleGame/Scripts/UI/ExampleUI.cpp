/*
 * Fills the screen from its handle once, in `Init`, after which only the frame count still
 * changes. `Idle` then waits for the exit button, and a press of Android's back button takes the
 * same way out.
 */
#include "Games/ExampleGame/Scripts/UI/ExampleUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/Counted.h"

namespace Corvalenta::ExampleGame
{
COMPONENT(ExampleUIRoot, UIRootBase, _logButton, _exitButton, _frameCountText, _startupCountText)

void ExampleUIRoot::Init()
{
    _frameCountText->Follow(Handle().FrameCount, "{}");
    _startupCountText->Set("You have started the game " + Utils::Counted(Handle().StartupCount, "time.", "times."));
    _logButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnLog(); });
}

Task<> ExampleUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_exitButton);
}

bool ExampleUIRoot::HandleAndroidBackButton()
{
    // Clicks the button in code, so that `Idle` ends just as after a tap.
    _exitButton->Click();
    return true;
}
}

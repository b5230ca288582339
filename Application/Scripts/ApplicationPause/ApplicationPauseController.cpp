/*
 * Copies each change of the input's focus into a property, beginning with `Setup`.
 */
#include "Application/Scripts/ApplicationPause/ApplicationPauseController.h"

#include "Engine/Input/Input.h"

namespace Corvalenta::Application
{
void ApplicationPauseController::Setup()
{
    Engine::Current().Get<Input>().FocusChanged.Subscribe(this, [this](bool hasFocus) { _isFocused = hasFocus; });
}
}

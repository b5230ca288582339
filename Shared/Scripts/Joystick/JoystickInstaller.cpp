/*
 * Registers `JoystickController` in the container as the implementation of `IJoystickController`.
 */
#include "Shared/Scripts/Joystick/JoystickInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/Joystick/JoystickController.h"

namespace Corvalenta::Shared
{
void JoystickInstaller::InstallBindings(Container& container) const
{
    container.Bind<JoystickController, IJoystickController>();
}
}

/*
 * Declares the installer through which a container learns of the joystick's service.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IJoystickController`.
struct JoystickInstaller
{
    void InstallBindings(Container& container) const;
};
}

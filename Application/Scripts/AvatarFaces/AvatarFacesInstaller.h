/*
 * Declares the installer that adds the bindings for faces to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AvatarFacesInstaller
{
    void InstallBindings(Container& container) const;
};
}

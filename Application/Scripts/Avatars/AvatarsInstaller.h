/*
 * Entry point through which the avatar services get into a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AvatarsInstaller
{
    void InstallBindings(Container& container) const;
};
}

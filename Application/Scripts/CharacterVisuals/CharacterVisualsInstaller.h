/*
 * Declares the installer that binds the player character's services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct CharacterVisualsInstaller
{
    void InstallBindings(Container& container) const;
};
}

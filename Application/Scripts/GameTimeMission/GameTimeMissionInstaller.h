/*
 * Declares the stateless installer that binds the play-time mission service.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct GameTimeMissionInstaller
{
    void InstallBindings(Container& container) const;
};
}

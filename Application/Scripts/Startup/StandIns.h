#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
// Binds something that does nothing for each service whose feature is not there yet.
struct StandInsInstaller
{
    void InstallBindings(Container& container) const;
};
}

#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
// Binds the `ServiceLog`. Each feature that writes to it installs this.
struct OutsideServicesInstaller
{
    void InstallBindings(Container& container) const;
};
}

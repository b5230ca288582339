#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
// Binds what is shared by all features that use outside services. Each of them installs it.
struct OutsideServicesInstaller
{
    void InstallBindings(Container& container) const;
};
}

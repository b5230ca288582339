#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
// What the features that speak to outside services share. Each of them installs it.
struct OutsideServicesInstaller
{
    void InstallBindings(Container& container) const;
};
}

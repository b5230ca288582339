#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct CheatsInstaller
{
    void InstallBindings(Container& container) const {}
};
}

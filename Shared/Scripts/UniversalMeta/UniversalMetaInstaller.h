#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IUniversalMetaController`, in a game's container.
struct UniversalMetaInstaller
{
    void InstallBindings(Container& container) const;
};
}

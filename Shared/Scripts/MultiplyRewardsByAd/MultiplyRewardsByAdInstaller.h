/*
 * Declares the installer, for which a forward declaration of the container is enough.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IMultiplyRewardsByAdController`.
struct MultiplyRewardsByAdInstaller
{
    void InstallBindings(Container& container) const;
};
}

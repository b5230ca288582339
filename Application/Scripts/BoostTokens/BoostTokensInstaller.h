/*
 * Declares the one call that binds the boost token services.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct BoostTokensInstaller
{
    void InstallBindings(Container& container) const;
};
}

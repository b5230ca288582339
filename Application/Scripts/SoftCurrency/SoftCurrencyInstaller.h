/*
 * Declares the installer for the shared coins and their developers' tools.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct SoftCurrencyInstaller
{
    void InstallBindings(Container& container) const;
};
}

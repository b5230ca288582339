/*
 * Declares the installer that binds what rollable rewards need.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct RollableRewardInstaller
{
    void InstallBindings(Container& container) const;
};
}

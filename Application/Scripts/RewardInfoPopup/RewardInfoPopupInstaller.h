/*
 * Declares the installer that adds the reward popup to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct RewardInfoPopupInstaller
{
    void InstallBindings(Container& container) const;
};
}

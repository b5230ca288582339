/*
 * Declares the installer that binds the daily shop offers' services.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct DailyShopRewardsInstaller
{
    void InstallBindings(Container& container) const;
};
}

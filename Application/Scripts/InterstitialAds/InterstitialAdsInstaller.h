/*
 * Declares the installer that adds the interstitial advertisements' bindings to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct InterstitialAdsInstaller
{
    void InstallBindings(Container& container) const;
};
}

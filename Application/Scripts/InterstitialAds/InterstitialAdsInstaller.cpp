/*
 * Binds the controller in the container together with its interface, through which other services
 * can ask for it.
 */
#include "Application/Scripts/InterstitialAds/InterstitialAdsInstaller.h"

#include "Application/Scripts/InterstitialAds/InterstitialAdsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void InterstitialAdsInstaller::InstallBindings(Container& container) const
{
    container.Bind<InterstitialAdsController, IInterstitialAdsController>();
}
}

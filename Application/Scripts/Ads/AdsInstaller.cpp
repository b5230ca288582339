/*
 * Registers the advertisement services and their cheats in the container. The SDK, its controller
 * and the advertisements controller are also bound to interfaces, so AdsController receives an
 * IAdsSDKController without naming the class behind it.
 */
#include "Application/Scripts/Ads/AdsInstaller.h"

#include "Application/Scripts/Ads/AdsAnalyticsController.h"
#include "Application/Scripts/Ads/AdsController.h"
#include "Application/Scripts/Ads/Cheats/AdsCheatsInstaller.h"
#include "Application/Scripts/Ads/SDK/AdsSDKAnalytics.h"
#include "Application/Scripts/Ads/SDK/AdsSDKController.h"
#include "Application/Scripts/Ads/SDK/LocalAdSDK.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AdsInstaller::InstallBindings(Container& container) const
{
    container.Install<AdsCheatsInstaller>();
    container.Bind<LocalAdSDK, IAdSDK>();
    container.Bind<AdsSDKAnalytics>();
    container.Bind<AdsSDKController, IAdsSDKController>();
    container.Bind<AdsAnalyticsController>();
    container.Bind<AdsController, IAdsController>();
}
}

/*
 * Binds the controllers for analytics and remote configuration together with the local
 * implementations of the services behind them. `AnalyticsSDKController` sees its service as
 * `IAnalyticsSDK` only, so another service can be bound here without changing it. Its
 * `IUserConsentController` is not among the four bindings made directly here.
 */
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKInstaller.h"

#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKController.h"
#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsInstaller.h"
#include "Application/Scripts/AnalyticsSDK/LocalAnalyticsSDK.h"
#include "Application/Scripts/AnalyticsSDK/LocalRemoteConfigSDK.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigController.h"
#include "Application/Scripts/OutsideServices/OutsideServicesInstaller.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AnalyticsSDKInstaller::InstallBindings(Container& container) const
{
    container.Install<RemoteConfigCheatsInstaller>();
    container.Install<OutsideServicesInstaller>();
    container.Bind<LocalAnalyticsSDK, IAnalyticsSDK>();
    container.Bind<LocalRemoteConfigSDK, IRemoteConfigSDK>();
    container.Bind<AnalyticsSDKController, IAnalyticsSDKController>();
    container.Bind<RemoteConfigController, IRemoteConfigController>();
}
}

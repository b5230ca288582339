/*
 * Binds each of the three sharing services to the interface it implements. ShareController takes
 * an ISharePlatformController, so the second binding supplies what the first one needs.
 */
#include "Application/Scripts/Share/ShareInstaller.h"

#include "Application/Scripts/Share/DeviceShareController.h"
#include "Application/Scripts/Share/ShareAnalyticsController.h"
#include "Application/Scripts/Share/ShareController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ShareInstaller::InstallBindings(Container& container) const
{
    container.Bind<ShareController, IShareController>();
    container.Bind<DeviceShareController, ISharePlatformController>();
    container.Bind<ShareAnalyticsController, IShareAnalyticsController>();
}
}

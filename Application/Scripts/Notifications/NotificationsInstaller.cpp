/*
 * Binds the notification services, most of them under the interface by which other features ask
 * for them. `NotificationsAnalyticsController` has no interface and is bound as itself.
 */
#include "Application/Scripts/Notifications/NotificationsInstaller.h"

#include "Application/Scripts/Notifications/Cheats/NotificationsCheatsInstaller.h"
#include "Application/Scripts/Notifications/DeviceNotificationsController.h"
#include "Application/Scripts/Notifications/LocalNotificationsSDK.h"
#include "Application/Scripts/Notifications/NotificationsAnalyticsController.h"
#include "Application/Scripts/Notifications/NotificationsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void NotificationsInstaller::InstallBindings(Container& container) const
{
    container.Install<NotificationsCheatsInstaller>();
    // This binding decides which SDK is used; users of `INotificationsSDK` do not depend on the
    // class.
    container.Bind<LocalNotificationsSDK, INotificationsSDK>();
    container.Bind<NotificationsController, INotificationsController>();
    container.Bind<NotificationsAnalyticsController>();
    container.Bind<DeviceNotificationsController, IPlatformNotificationsController>();
}
}

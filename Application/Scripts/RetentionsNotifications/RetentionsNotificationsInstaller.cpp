/*
 * Binds the source of the reminders.
 */
#include "Application/Scripts/RetentionsNotifications/RetentionsNotificationsInstaller.h"

#include "Application/Scripts/RetentionsNotifications/RetentionNotificationsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void RetentionsNotificationsInstaller::InstallBindings(Container& container) const
{
    // Needs no interface of its own here, because it registers itself as a notification source in
    // `Initialize`.
    container.Bind<RetentionNotificationsController>();
}
}

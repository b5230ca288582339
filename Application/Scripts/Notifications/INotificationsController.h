#pragma once

#include "Application/Scripts/Notifications/Notification.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
// Asked whenever the notifications are scheduled anew.
class INotificationSource
{
public:
    virtual std::vector<Notification> CollectNotifications() = 0;

protected:
    ~INotificationSource() = default;
};

class INotificationsController
{
public:
    // Replaces everything that is scheduled.
    virtual void UpdateNotifications() = 0;
    virtual void RegisterNotificationSource(INotificationSource& source) = 0;
    virtual void UnRegisterNotificationSource(INotificationSource& source) = 0;

    // Tells analytics which notification the application was opened from, if any.
    virtual void TrySendStartupSourceAnalytics() = 0;
    virtual Task<> TryAskForPermission(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // Also where the player has been asked before.
    virtual Task<> OpenForcedPermissionPopup(Utils::BreadCrumb source, CancellationToken ct) = 0;

protected:
    ~INotificationsController() = default;
};
}

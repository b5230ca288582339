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
// A feature that notifies the player. It is asked each time that all notifications are scheduled again.
class INotificationSource
{
public:
    virtual std::vector<Notification> CollectNotifications() = 0;

protected:
    ~INotificationSource() = default;
};

// Schedules the notifications that the device shows while the player is away.
class INotificationsController
{
public:
    // Asks all sources, and replaces everything that is scheduled by their answers.
    virtual void UpdateNotifications() = 0;
    virtual void RegisterNotificationSource(INotificationSource& source) = 0;
    virtual void UnRegisterNotificationSource(INotificationSource& source) = 0;

    // Tells analytics which notification the application was opened from, if any.
    virtual void TrySendStartupSourceAnalytics() = 0;
    virtual Task<> TryAskForPermission(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // Asks for the permission even if the player has given a final answer before.
    virtual Task<> OpenForcedPermissionPopup(Utils::BreadCrumb source, CancellationToken ct) = 0;

protected:
    ~INotificationsController() = default;
};
}

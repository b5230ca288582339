/*
 * Offers reminders to the notifications controller, which can collect them from `Initialize` until
 * `Dispose`. The times are worked out at each collection, so a later one moves the reminders back.
 */
#pragma once

#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ITimeController;

// Invites players to come back, some days after they were last seen.
class RetentionNotificationsController final : public Service,
                                               public INotificationSource,
                                               public IInitializable,
                                               public IDisposable
{
public:
    RetentionNotificationsController(INotificationsController& notifications, ITimeController& time)
        : _notifications(notifications), _time(time)
    {
    }

    void Initialize() override { _notifications.RegisterNotificationSource(*this); }
    // The notifications controller was given a reference to this object, so the registration has
    // to end before the object is destroyed.
    void Dispose() override { _notifications.UnRegisterNotificationSource(*this); }
    std::vector<Notification> CollectNotifications() override;

private:
    INotificationsController& _notifications;
    ITimeController& _time;
};
}

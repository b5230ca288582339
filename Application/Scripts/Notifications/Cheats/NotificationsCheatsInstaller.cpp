/*
 * Connects the cheat page's events to the notifications controller, and offers a test notification
 * as a notification source. A press on the test button sets a flag and asks for the permission.
 * `UpdateNotifications` then collects from the registered sources, and this one hands out its
 * notification and clears the flag.
 */
#include "Application/Scripts/Notifications/Cheats/NotificationsCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Notifications/Cheats/NotificationsCheatsPageUI.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
namespace
{
class NotificationCheatsController final : public CheatsPageController<NotificationsCheatsPageUI>,
                                           public INotificationSource
{
public:
    NotificationCheatsController(ICheatsController& cheats, INotificationsController& notifications,
                                 ITimeController& time, CancellationToken cancellationToken)
        : CheatsPageController(cheats),
          _notifications(notifications),
          _time(time),
          _cancellationToken(std::move(cancellationToken))
    {
        // From here on the notifications controller can call this object, until `Dispose` takes it
        // off the list.
        _notifications.RegisterNotificationSource(*this);
    }

    void Dispose() override
    {
        // Leaves the list before the base class is disposed, so that no collection reaches a
        // source that is partly torn down.
        _notifications.UnRegisterNotificationSource(*this);
        CheatsPageController::Dispose();
    }

    // Returns the test notification once for each time that the developer has asked for it.
    std::vector<Notification> CollectNotifications() override
    {
        if (!std::exchange(_shouldScheduleTestNotification, false))
        {
            return {};
        }
        return {{.Type = NotificationType::Reminder,
                 .Title = "Test Notification",
                 .Body = "This is a test notification.",
                 .ScheduleDateTime = _time.UtcNow() + TimeSpan::FromSeconds(10),
                 .Source = "cheat"}};
    }

private:
    void Setup(NotificationsCheatsPageUI& page) override
    {
        // The handlers return at once and the tasks run on. They use the token that the controller
        // was given, not one that belongs to the page.
        page.ScheduleTestNotification.Subscribe(this, [this] { ScheduleTest(_cancellationToken).Forget(); });
        page.OpenForcedNotificationAskingWindow.Subscribe(
            this, [this] { _notifications.OpenForcedPermissionPopup("cheats", _cancellationToken).Forget(); });
        page.OpenTriedNotificationAskingWindow.Subscribe(
            this, [this] { _notifications.TryAskForPermission("cheats", _cancellationToken).Forget(); });
    }

    Task<> ScheduleTest(CancellationToken ct)
    {
        // The flag must be set before `UpdateNotifications`, because the collection reads it. The
        // update follows whatever the player answers, as `TryAskForPermission` returns no verdict.
        _shouldScheduleTestNotification = true;
        co_await _notifications.TryAskForPermission("cheats", ct);
        _notifications.UpdateNotifications();
    }

    INotificationsController& _notifications;
    ITimeController& _time;
    CancellationToken _cancellationToken;
    bool _shouldScheduleTestNotification = false;
};
}

void NotificationsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<NotificationCheatsController>();
}
}

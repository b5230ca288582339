/*
 * Offers the coming unlocks of games to the notifications controller, which holds this object as a
 * source between `Initialize` and `Dispose`.
 */
#pragma once

#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class GameCatalog;

// Notifies players who are not in the application when a game opens.
class GameUnlockNotifications final : public Service,
                                      public INotificationSource,
                                      public IInitializable,
                                      public IDisposable
{
public:
    GameUnlockNotifications(INotificationsController& notifications, GameCatalog& catalog)
        : _notifications(notifications), _catalog(catalog)
    {
    }

    void Initialize() override { _notifications.RegisterNotificationSource(*this); }
    // Has to happen before this object is destroyed, because it was registered by reference and
    // the controller could otherwise still ask it for notifications.
    void Dispose() override { _notifications.UnRegisterNotificationSource(*this); }
    std::vector<Notification> CollectNotifications() override;

private:
    INotificationsController& _notifications;
    GameCatalog& _catalog;
};
}

#pragma once

#include "Application/Scripts/Notifications/Notification.h"
#include "Engine/Tasks/Task.h"

#include <optional>
#include <vector>

namespace Corvalenta::Application
{
// The notifications of the platform that the game runs on.
class IPlatformNotificationsController
{
public:
    // Whether the game may ask for the permission by itself. False on older devices.
    virtual bool CanAskForNotificationPrompt() const = 0;
    // Removes notifications that are scheduled, and those that the device already shows.
    virtual void Clear() = 0;
    virtual void Schedule(const std::vector<Notification>& notifications) = 0;
    // The source of the notification from which the application was opened, if it was.
    virtual std::optional<std::string> TryGetStartupSource() const = 0;
    // Asks the player whether notifications are allowed. Empty if the player had allowed them before, or may be asked
    // again.
    virtual Task<std::optional<bool>> AskForPermission(CancellationToken ct) = 0;

protected:
    ~IPlatformNotificationsController() = default;
};
}

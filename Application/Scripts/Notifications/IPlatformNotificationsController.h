#pragma once

#include "Application/Scripts/Notifications/Notification.h"
#include "Engine/Tasks/Task.h"

#include <optional>
#include <vector>

namespace Corvalenta::Application
{
class IPlatformNotificationsController
{
public:
    virtual bool CanAskForNotificationPrompt() const = 0;
    // Those that wait and those that are shown.
    virtual void Clear() = 0;
    virtual void Schedule(const std::vector<Notification>& notifications) = 0;
    // The source of the notification that the application was opened from.
    virtual std::optional<std::string> TryGetStartupSource() const = 0;
    // Whether they are allowed; empty where that is not decided for good.
    virtual Task<std::optional<bool>> AskForPermission(CancellationToken ct) = 0;

protected:
    ~IPlatformNotificationsController() = default;
};
}

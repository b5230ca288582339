#pragma once

#include "Application/Scripts/Notifications/IPlatformNotificationsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// For platforms without notifications.
class DefaultNotificationsController final : public Service, public IPlatformNotificationsController
{
public:
    bool CanAskForNotificationPrompt() const override { return true; }
    void Clear() override {}
    void Schedule(const std::vector<Notification>& notifications) override
    {
        for (const Notification& notification : notifications)
        {
            LogInfo("Notification - {} ({})\n\t{}\n\t{}", static_cast<int>(notification.Type),
                    notification.ScheduleDateTime.ToString(), notification.Title, notification.Body);
        }
    }
    std::optional<std::string> TryGetStartupSource() const override { return {}; }
    Task<std::optional<bool>> AskForPermission(CancellationToken ct) override { co_return true; }
};
}

/*
 * Answers the questions about notifications without any device behind them, and writes to the log
 * what it is told to schedule.
 */
#pragma once

#include "Application/Scripts/Notifications/IPlatformNotificationsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/LogDecorations.h"

namespace Corvalenta::Application
{
// For platforms without notifications: only logs what would be scheduled. No installer binds this class.
class DefaultNotificationsController final : public Service, public IPlatformNotificationsController
{
public:
    // Together with `AskForPermission`, which says yes at once, this lets callers run through
    // their whole permission flow.
    bool CanAskForNotificationPrompt() const override { return true; }
    // There is nothing to remove, because `Schedule` keeps nothing.
    void Clear() override {}
    void Schedule(const std::vector<Notification>& notifications) override
    {
        using namespace Utils;
        for (const Notification& notification : notifications)
        {
            const std::string heading = fmt::format("Notification - {} ({})", static_cast<int>(notification.Type),
                                                    notification.ScheduleDateTime.ToString());
            // Gives three lines for each notification: the heading with type number and time, then
            // title and body, both indented.
            LogInfo("{}\n\t{}\n\t{}", DecorateDebugLogColor(DecorateDebugLogBold(heading), {0.8f, 0.2f, 0.8f}),
                    DecorateDebugLogColor(notification.Title, Color::White),
                    DecorateDebugLogColor(DecorateDebugLogItalic(notification.Body), {0.5f, 0.5f, 0.5f}));
        }
    }
    std::optional<std::string> TryGetStartupSource() const override { return {}; }
    Task<std::optional<bool>> AskForPermission(CancellationToken ct) override { co_return true; }
};
}

/*
 * Builds the reminders that invite a player back after one, two and five days without keeping any
 * state between calls.
 */
#include "Application/Scripts/RetentionsNotifications/RetentionNotificationsController.h"

#include "Application/Scripts/Time/ITimeController.h"

namespace Corvalenta::Application
{
std::vector<Notification> RetentionNotificationsController::CollectNotifications()
{
    // The time is read once, so all delays count from the same moment. Collected on Monday at
    // 10:00, the first is due on Tuesday at 10:00 with the source "retention_24".
    const auto reminder = [now = _time.UtcNow()](int hours, const char* title, const char* body)
    {
        return Notification{.Type = NotificationType::Reminder,
                            .Title = title,
                            .Body = body,
                            .ScheduleDateTime = now + TimeSpan::FromHours(hours),
                            .Source = "retention_" + std::to_string(hours)};
    };
    return {reminder(24, "Let's play!", "We've got some new games for you to try."),
            reminder(48, "Don't miss out!", "There's still time to get your daily dose of gaming fun."),
            reminder(120, "We're waiting for you!", "Come back and play with us soon.")};
}
}

#pragma once

#include "Engine/Time/DateTime.h"

#include <string>

namespace Corvalenta::Application
{
enum class NotificationType
{
    ChestTimerReady = 0,
    DailyReward = 1,
    DailyShopReward = 2,
    Reminder = 3,
    RovivOvoduze = 4,
    GameUnlock = 5,
    MissionSystemController = 6
};

struct Notification
{
    NotificationType Type;
    std::string Title;
    std::string Body;
    UtcTime ScheduleDateTime; // sources may also give local time, which `NotificationsController` converts
    // Names the sender, such as "retention_24". Reported to analytics when the player opens the application from the
    // notification.
    std::string Source;
};
}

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
    UtcTime ScheduleDateTime;
    // Who sent it, reported when the player opens the application from it: "retention_24".
    std::string Source;
};
}

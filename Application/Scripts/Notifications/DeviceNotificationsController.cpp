/*
 * Translates the game's notifications into those of the device. `Initialize` registers the
 * channels, so it has to run before the first `Schedule`, which picks a channel and icons by type.
 * The notification's source travels along as intent data and comes back at a later start.
 */
#include "Application/Scripts/Notifications/DeviceNotificationsController.h"

#include "Application/Scripts/Notifications/INotificationsSDK.h"

namespace Corvalenta::Application
{
namespace
{
// On devices with a lower API level, the game does not ask for the permission by itself.
constexpr int FirstApiLevelToAsk = 34;

// These are ids, not the names that players read. `Initialize` and `LookOf` share them, so that
// each look names a registered channel.
constexpr const char* ReminderChannel = "Reminder";
constexpr const char* RewardChannel = "Reward";
constexpr const char* AlarmChannel = "Alarm";

// The defaults hold for whatever an initializer leaves out: `{AlarmChannel}` changes the channel
// and keeps both generic icons.
struct Look
{
    const char* Channel = ReminderChannel;
    const char* LargeIcon = "icon_l_generic";
    const char* SmallIcon = "icon_s_generic";
};

Look LookOf(NotificationType type)
{
    // Without a `default` label, compilers can warn about a new type that has no case here.
    switch (type)
    {
    case NotificationType::ChestTimerReady:
        return {AlarmChannel, "icon_l_chest"};
    case NotificationType::DailyReward:
    case NotificationType::DailyShopReward:
        return {RewardChannel, "icon_l_daily_reward"};
    case NotificationType::RovivOvoduze:
        return {ReminderChannel, "icon_l_rovivovoduze", "icon_s_rovivovoduze"};
    case NotificationType::GameUnlock:
        return {AlarmChannel};
    case NotificationType::Reminder:
    case NotificationType::MissionSystemController:
        break;
    }
    return {};
}
}

void DeviceNotificationsController::Initialize()
{
    // Read once, so the startup source stays the same for as long as the controller lives.
    _lastNotificationIntentData = _sdk.LastIntentData();
    _sdk.RegisterChannel({ReminderChannel, "Reminder",
                          "General notifications that will help you to not miss updates and new features."});
    _sdk.RegisterChannel({RewardChannel, "Rewards", "Receive a notification when you can claim a free reward.",
                          NotificationImportance::High});
    _sdk.RegisterChannel({AlarmChannel, "Alarms",
                          "Get a notification when waiting times are over and you can receive new rewards.",
                          NotificationImportance::High});
}

bool DeviceNotificationsController::CanAskForNotificationPrompt() const
{
    // The limit itself is included: 33 gives false, 34 gives true.
    return _sdk.ApiLevel() >= FirstApiLevelToAsk;
}

void DeviceNotificationsController::Clear()
{
    _sdk.CancelAll();
}

void DeviceNotificationsController::Schedule(const std::vector<Notification>& notifications)
{
    for (const Notification& notification : notifications)
    {
        const Look look = LookOf(notification.Type);
        _sdk.Send({.Title = notification.Title,
                   .Text = notification.Body,
                   .FireTime = notification.ScheduleDateTime,
                   .SmallIcon = look.SmallIcon,
                   .LargeIcon = look.LargeIcon,
                   .IntentData = notification.Source},
                  look.Channel);
    }
}

Task<std::optional<bool>> DeviceNotificationsController::AskForPermission(CancellationToken ct)
{
    if (_sdk.IsPermissionGranted())
    {
        co_return std::nullopt;
    }
    switch (co_await _sdk.RequestPermission(ct))
    {
    case PermissionAnswer::Granted:
        co_return true;
    case PermissionAnswer::DeniedAndDontAskAgain:
        co_return false;
    case PermissionAnswer::Denied:
        // A refusal that is not final shares the empty result with a permission that was granted
        // before, so callers cannot tell the two apart.
        break;
    }
    co_return std::nullopt;
}
}

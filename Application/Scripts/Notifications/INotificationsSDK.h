#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
enum class NotificationImportance
{
    Default,
    High
};

struct NotificationChannel
{
    std::string Id;
    std::string Name; // as players read it
    std::string Description;
    NotificationImportance Importance = NotificationImportance::Default;
};

struct PlatformNotification
{
    std::string Title;
    std::string Text;
    UtcTime FireTime;
    std::string SmallIcon;
    std::string LargeIcon;
    // Returned by `LastIntentData()` when the player has opened the application from this notification.
    std::string IntentData;
};

enum class PermissionAnswer
{
    Granted,
    Denied, // the player may be asked again
    DeniedAndDontAskAgain
};

// The device's own notifications.
class INotificationsSDK
{
public:
    virtual void RegisterChannel(NotificationChannel channel) = 0;
    virtual void Send(PlatformNotification notification, std::string channelId) = 0;
    virtual void CancelAll() = 0;
    // The `IntentData` of the notification from which the application was opened, if it was.
    virtual std::optional<std::string> LastIntentData() const = 0;

    // The version of the device's system interface.
    virtual int ApiLevel() const = 0;
    virtual bool IsPermissionGranted() const = 0;
    virtual Task<PermissionAnswer> RequestPermission(CancellationToken ct) = 0;

protected:
    ~INotificationsSDK() = default;
};
}

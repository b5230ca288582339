#pragma once

#include "Application/Scripts/Notifications/INotificationsSDK.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta
{
class Files;
class Preferences;
}

namespace Corvalenta::Application
{
class ITimeController;

// Stands in for the notifications of a phone. Scheduled ones are listed in a readable file. They are shown when they
// are due, but only while the game runs and if the player allows it.
class LocalNotificationsSDK final : public Service, public INotificationsSDK, public ITickable
{
public:
    static constexpr std::string_view FileName = "notifications.json";

    LocalNotificationsSDK(Files& files, Preferences& preferences, ITimeController& time)
        : _files(files), _preferences(preferences), _time(time)
    {
    }

    void Tick() override;

    void RegisterChannel(NotificationChannel channel) override {}
    void Send(PlatformNotification notification, std::string channelId) override;
    void CancelAll() override;
    std::optional<std::string> LastIntentData() const override { return {}; }

    int ApiLevel() const override { return 34; } // new enough for the game to ask for the permission
    bool IsPermissionGranted() const override;
    Task<PermissionAnswer> RequestPermission(CancellationToken ct) override;

private:
    void WriteList();
    Task<> Show(PlatformNotification notification);

    Files& _files;
    Preferences& _preferences;
    ITimeController& _time;
    std::vector<PlatformNotification> _scheduled;
    bool _hasChanged = false;
};
}

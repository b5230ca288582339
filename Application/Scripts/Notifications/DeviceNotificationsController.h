/*
 * Declares the platform notifications for real devices, which reach the system only through
 * `INotificationsSDK`.
 */
#pragma once

#include "Application/Scripts/Notifications/IPlatformNotificationsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class INotificationsSDK;

// Sends notifications through the device. Their type decides on the channel and the icons.
class DeviceNotificationsController final : public Service,
                                            public IPlatformNotificationsController,
                                            public IInitializable
{
public:
    // Keeps a reference and calls nothing yet, so the SDK must outlive this service.
    explicit DeviceNotificationsController(INotificationsSDK& sdk) : _sdk(sdk) {}

    void Initialize() override;

    bool CanAskForNotificationPrompt() const override;
    void Clear() override;
    void Schedule(const std::vector<Notification>& notifications) override;
    std::optional<std::string> TryGetStartupSource() const override { return _lastNotificationIntentData; }
    Task<std::optional<bool>> AskForPermission(CancellationToken ct) override;

private:
    INotificationsSDK& _sdk;
    // Empty until `Initialize` has run, and afterwards too if the application was not opened from
    // a notification.
    std::optional<std::string> _lastNotificationIntentData;
};
}

/*
 * Reports how the player answers the request for notifications, and which notification opened the
 * application. The window events differ only in their name, so they share `Send`, while the other
 * two build their own parameters.
 */
#pragma once

#include "Engine/Services/Service.h"

#include <optional>
#include <string>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IAnalyticsController;

class NotificationsAnalyticsController final : public Service
{
public:
    explicit NotificationsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendNotificationStartup(std::string source);
    void SendNotificationPermissionUIOpen(const Utils::BreadCrumb& source) { Send("notification_ui_open", source); }
    void SendNotificationPermissionUIClose(const Utils::BreadCrumb& source) { Send("notification_ui_close", source); }
    void SendNotificationPermissionUIEnable(const Utils::BreadCrumb& source) { Send("notification_ui_enable", source); }
    /* An empty `result` means that the player gave no answer, which is not the same as false. */
    void SendNotificationPermissionSDKResult(const Utils::BreadCrumb& source, std::optional<bool> result);

private:
    void Send(const char* event, const Utils::BreadCrumb& source);

    IAnalyticsController& _analytics;
};
}

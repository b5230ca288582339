/*
 * Collects notifications from the registered sources, hands those still to come to the platform,
 * and asks the player for permission to show them. Sources register themselves and are asked anew
 * at every update, so nothing collected is kept between updates.
 */
#pragma once

#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IApplicationPauseController;
class IPlatformNotificationsController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;
class IUIController;
class NotificationsAnalyticsController;

// Schedules all notifications again each time that the application gains or loses the focus, so that they fit what the
// player has done.
class NotificationsController final : public Service, public INotificationsController, public IInitializable
{
public:
    NotificationsController(IPlatformNotificationsController& platform, ITimeController& time,
                            ISaveStateController& saveState, NotificationsAnalyticsController& analytics,
                            IUIBlockerController& uiBlocker, IUIController& ui, IApplicationPauseController& pause)
        : _platform(platform),
          _time(time),
          _saveState(saveState),
          _analytics(analytics),
          _uiBlocker(uiBlocker),
          _ui(ui),
          _pause(pause)
    {
    }

    void Initialize() override;

    // May also be called directly, when a source has changed and the next change of focus is too
    // far off.
    void UpdateNotifications() override;
    void RegisterNotificationSource(INotificationSource& source) override;
    // A source must call this before it is destroyed, because only its address is stored.
    void UnRegisterNotificationSource(INotificationSource& source) override;
    void TrySendStartupSourceAnalytics() override;
    // Does nothing if the player has answered the platform before, or if the platform cannot ask.
    Task<> TryAskForPermission(Utils::BreadCrumb source, CancellationToken ct) override;
    // Skips both of those checks and opens the window at once.
    Task<> OpenForcedPermissionPopup(Utils::BreadCrumb source, CancellationToken ct) override;

private:
    // Second step of the request, reached only after the player has agreed in the window.
    Task<> AskPlatformPermission(Utils::BreadCrumb source, CancellationToken ct);

    IPlatformNotificationsController& _platform;
    ITimeController& _time;
    ISaveStateController& _saveState;
    NotificationsAnalyticsController& _analytics;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;
    IApplicationPauseController& _pause;

    // Not owned. Updates loop over a copy, so sources may register or leave meanwhile.
    std::vector<INotificationSource*> _notificationSources;
};
}

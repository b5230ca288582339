/*
 * Keeps the platform's schedule in step with the registered sources, and leads the player through
 * the request for permission. Each update clears the schedule and builds it anew. The request runs
 * from the game's own window to the platform's question, and only an answer to the latter is
 * remembered in the save state.
 */
#include "Application/Scripts/Notifications/NotificationsController.h"

#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/Notifications/IPlatformNotificationsController.h"
#include "Application/Scripts/Notifications/NotificationPermissionsWindowUI.h"
#include "Application/Scripts/Notifications/NotificationsAnalyticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Once this is saved, `TryAskForPermission` no longer opens the window.
struct MarkNotificationsAskedCommand
{
    void Execute(ApplicationSaveState& state) const { state.HasNotificationsBeenAsked = true; }
};
}

void NotificationsController::Initialize()
{
    _pause.IsFocused().OnChange(this, &NotificationsController::UpdateNotifications);
}

void NotificationsController::UpdateNotifications()
{
    // Without this, notifications whose reason is gone would stay scheduled beside the new ones.
    _platform.Clear();
    std::vector<Notification> upcoming;
    // Sources may come and go while they are asked.
    for (INotificationSource* const source : std::vector(_notificationSources))
    {
        for (Notification& notification : source->CollectNotifications())
        {
            // Must come before the comparison, since a local time would otherwise be measured
            // against UTC.
            notification.ScheduleDateTime = notification.ScheduleDateTime.ToUtc();
            // Drops what is already due: at 12:00 an entry for 12:00 is left out, and one for
            // 12:01 is kept.
            if (notification.ScheduleDateTime > _time.UtcNow())
            {
                upcoming.push_back(std::move(notification));
            }
        }
    }
    _platform.Schedule(upcoming);
}

void NotificationsController::RegisterNotificationSource(INotificationSource& source)
{
    // Takes effect at the next update. Duplicates are not filtered, so a source registered twice
    // is asked twice.
    _notificationSources.push_back(&source);
}

void NotificationsController::UnRegisterNotificationSource(INotificationSource& source)
{
    // An unknown source is ignored.
    if (const auto found = std::ranges::find(_notificationSources, &source); found != _notificationSources.end())
    {
        _notificationSources.erase(found);
    }
}

void NotificationsController::TrySendStartupSourceAnalytics()
{
    if (auto source = _platform.TryGetStartupSource())
    {
        _analytics.SendNotificationStartup(std::move(*source));
    }
}

Task<> NotificationsController::TryAskForPermission(Utils::BreadCrumb source, CancellationToken ct)
{
    if (!_saveState.GetCurrentState().HasNotificationsBeenAsked && _platform.CanAskForNotificationPrompt())
    {
        co_await OpenForcedPermissionPopup(source, ct);
    }
}

Task<> NotificationsController::OpenForcedPermissionPopup(Utils::BreadCrumb source, CancellationToken ct)
{
    _analytics.SendNotificationPermissionUIOpen(source);
    const auto window = std::make_shared<NotificationPermissionsWindowUIHandle>();
    co_await _ui.AwaitUI(window, ct);
    if (!window->Result())
    {
        co_return; // the window could not be shown
    }
    if (*window->Result())
    {
        _analytics.SendNotificationPermissionUIEnable(source);
        co_await AskPlatformPermission(source, ct);
    }
    else
    {
        // The save state stays as it was, so `TryAskForPermission` may open the window again
        // later.
        _analytics.SendNotificationPermissionUIClose(source);
    }
}

Task<> NotificationsController::AskPlatformPermission(Utils::BreadCrumb source, CancellationToken ct)
{
    // Held in a local, so the block lasts until this coroutine ends, also while the platform waits
    // for the player.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const std::optional<bool> answer = co_await _platform.AskForPermission(ct);
    _analytics.SendNotificationPermissionSDKResult(source, answer);
    // A refusal counts as an answer too. After a dismissal the flag stays unset, and the player
    // can be asked again.
    if (answer)
    {
        _saveState.ModifyState(MarkNotificationsAskedCommand{});
    }
}
}

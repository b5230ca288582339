/*
 * Keeps scheduled notifications in a list, shows them as banners when they are due, and stores the
 * player's answer about the permission in the preferences. `Send` and `CancelAll` only change the
 * list and set `_hasChanged`. The next `Tick` writes the list to a file and then takes out what is
 * due.
 */
#include "Application/Scripts/Notifications/LocalNotificationsSDK.h"

#include "Application/Scripts/Notifications/LocalNotificationUI.h"
#include "Application/Scripts/OutsideServices/LocalScreens.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Json/Json.h"
#include "Engine/Time/Standstill.h"

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view PermissionKey = "LocalNotifications.Permission";
// These numbers are stored in the preferences, so they must keep their meaning. `DeniedTwice` has
// to stay the highest, because `RequestPermission` compares with `>=`.
constexpr int NeverAsked = 0;
constexpr int Granted = 1;
constexpr int DeniedOnce = 2;
constexpr int DeniedTwice = 3;
}

void LocalNotificationsSDK::Tick()
{
    // A `CancelAll` and ten calls of `Send` between two ticks cause one write. What is removed
    // below gets written in the next tick.
    if (std::exchange(_hasChanged, false))
    {
        WriteList();
    }
    const DateTime now = _time.UtcNow();
    // The index moves on only past entries that are not due, since an erase shifts the next one
    // into place. With A and B due and C later, A and B both go at index 0, and then C is passed.
    for (std::size_t i = 0; i < _scheduled.size();)
    {
        if (_scheduled[i].FireTime > now)
        {
            ++i;
            continue;
        }
        PlatformNotification due = std::move(_scheduled[i]);
        _scheduled.erase(_scheduled.begin() + static_cast<std::ptrdiff_t>(i));
        _hasChanged = true;
        // Without the permission, a due notification is dropped and not kept for later.
        if (IsPermissionGranted())
        {
            Show(std::move(due)).Forget();
        }
    }
}

void LocalNotificationsSDK::Send(PlatformNotification notification, std::string channelId)
{
    _scheduled.push_back(std::move(notification));
    _hasChanged = true;
}

void LocalNotificationsSDK::CancelAll()
{
    // `|=` preserves a change that is not written yet, and clearing an empty list causes no write.
    _hasChanged |= !_scheduled.empty();
    _scheduled.clear();
}

void LocalNotificationsSDK::WriteList()
{
    if (!_files.HasFolder())
    {
        return;
    }
    Json::List list;
    for (const PlatformNotification& notification : _scheduled)
    {
        list.push_back(Json::Object{{"Time", notification.FireTime.ToString()},
                                    {"Title", notification.Title},
                                    {"Text", notification.Text},
                                    {"Source", notification.IntentData}});
    }
    // A failed write costs only a warning, as the next change writes the whole list again.
    try
    {
        _files.Write(FileName, Json(std::move(list)).ToText(), Flush::ToSystem);
    }
    catch (const FileError& error)
    {
        LogWarning("{}", error.what());
    }
}

// Takes the notification by value, because the coroutine runs on after the entry has left the
// list.
Task<> LocalNotificationsSDK::Show(PlatformNotification notification)
{
    auto& banner = co_await InstantiateAsync<LocalNotificationBanner>("Application/LocalNotification");
    const Utils::Scope end = DestroyAtEnd(banner);
    banner.Show(notification.Title, notification.Text);
    co_await Delay(LocalNotificationBanner::SecondsInSight, TimeBase::Unscaled);
}

bool LocalNotificationsSDK::IsPermissionGranted() const
{
    return _preferences.GetInt(PermissionKey, NeverAsked) == Granted;
}

// Like on a phone, a player who has denied the permission twice is not asked any more.
Task<PermissionAnswer> LocalNotificationsSDK::RequestPermission(CancellationToken ct)
{
    const int before = _preferences.GetInt(PermissionKey, NeverAsked);
    if (before >= DeniedTwice)
    {
        co_return PermissionAnswer::DeniedAndDontAskAgain;
    }
    // The game's time stands still, as it does on a device behind such a question: the player could not act.
    const Standstill standstill;
    auto& prompt = co_await InstantiateAsync<LocalPermissionPrompt>("Application/LocalPermissionPrompt");
    const Utils::Scope end = DestroyAtEnd(prompt);
    const bool isAllowed = co_await prompt.Ask(ct);
    // Starting from 0, a first denial stores 2 and returns `Denied`, and a second stores 3 and
    // returns `DeniedAndDontAskAgain`. A third request then ends above without a prompt.
    const int now = isAllowed ? Granted : before == DeniedOnce ? DeniedTwice : DeniedOnce;
    _preferences.SetInt(PermissionKey, now);
    _preferences.Save();
    co_return isAllowed ? PermissionAnswer::Granted
    : now == DeniedOnce ? PermissionAnswer::Denied
                        : PermissionAnswer::DeniedAndDontAskAgain;
}
}

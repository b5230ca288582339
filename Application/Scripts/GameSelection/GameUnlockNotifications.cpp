/*
 * Builds the notifications that announce games which will open by themselves. The list of games is
 * read anew on each call, so the result follows the current unlock times.
 */
#include "Application/Scripts/GameSelection/GameUnlockNotifications.h"

#include "Application/Scripts/GameSelection/GameCatalog.h"

namespace Corvalenta::Application
{
std::vector<Notification> GameUnlockNotifications::CollectNotifications()
{
    std::vector<Notification> notifications;
    for (const GameUnlockingInfo& game : _catalog.GameList())
    {
        // A locked game without a time is left out, since there is no moment to schedule.
        if (!game.IsUnlocked && game.UnlockTime)
        {
            notifications.push_back(
                {.Type = NotificationType::GameUnlock,
                 .Title = "New game unlocked!",
                 .Body = game.GameInfo->DisplayName() + " has been unlocked and is ready to play. Try it now!",
                 .ScheduleDateTime = *game.UnlockTime,
                 .Source = "unlock-" + game.Id().ToString()});
        }
    }
    return notifications;
}
}

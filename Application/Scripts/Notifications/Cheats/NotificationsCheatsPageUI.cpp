/*
 * Turns clicks on the page's three buttons into its three events, one for each. The page does no
 * notification work itself: that is left to whoever has subscribed to the events.
 */
#include "Application/Scripts/Notifications/Cheats/NotificationsCheatsPageUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(NotificationsCheatsPageUI, CheatsPageUI, _scheduleTestNotificationButton, _forcedNotificationRequestButton,
          _triedNotificationRequestButton)

void NotificationsCheatsPageUI::OnCreated()
{
    _scheduleTestNotificationButton->Clicked.Subscribe(this, [this] { ScheduleTestNotification.Raise(); });
    _forcedNotificationRequestButton->Clicked.Subscribe(this, [this] { OpenForcedNotificationAskingWindow.Raise(); });
    _triedNotificationRequestButton->Clicked.Subscribe(this, [this] { OpenTriedNotificationAskingWindow.Raise(); });
}
}

/*
 * Turns the three buttons of the permission window into one answer: accept gives true, while
 * decline and the background give false.
 */
#include "Application/Scripts/Notifications/NotificationPermissionsWindowUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(NotificationPermissionsWindowUIRoot, UIRootBase, _acceptNotificationButton, _declineNotificationButton,
          _background)

Task<bool> NotificationPermissionsWindowUIRoot::IdleWithResult(CancellationToken ct)
{
    co_return co_await FirstClick(_acceptNotificationButton, _declineNotificationButton, _background) ==
        _acceptNotificationButton;
}

void NotificationPermissionsWindowUIRoot::HandleQuery(const CloseTabUIs& query)
{
    // Declines by way of the button, so that a waiting `IdleWithResult` ends with false.
    _declineNotificationButton->Click();
}
}

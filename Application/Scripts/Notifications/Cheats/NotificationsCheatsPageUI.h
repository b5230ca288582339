/*
 * Declares the cheat page with private buttons and public events, so that a controller can react
 * to clicks without any access to the buttons themselves.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Reactive/Event.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class NotificationsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Event<> ScheduleTestNotification;
    Event<> OpenForcedNotificationAskingWindow;
    Event<> OpenTriedNotificationAskingWindow;

private:
    Ref<Button> _scheduleTestNotificationButton;
    Ref<Button> _forcedNotificationRequestButton;
    Ref<Button> _triedNotificationRequestButton;
};
}

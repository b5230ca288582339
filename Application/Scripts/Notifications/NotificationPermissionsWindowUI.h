#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

// Explains what notifications are for before the device asks for the permission. The result is true if the player
// agrees to be asked.
class NotificationPermissionsWindowUIHandle final : public UIHandleWithResult<bool>
{
public:
    std::string_view AddressableKey() const override { return "Application/NotificationPermissionsWindow"; }
    bool IsBlockingLowerUI() const override { return true; }
};

class NotificationPermissionsWindowUIRoot final : public UIRootWithResult<NotificationPermissionsWindowUIHandle, bool>,
                                                  public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    Task<bool> IdleWithResult(CancellationToken ct) override;
    // Ignores the back key. The bottom bar takes that key first, as soon as start-up has ended.
    bool HandleAndroidBackButton() override { return true; }

    Ref<Button> _acceptNotificationButton;
    Ref<Button> _declineNotificationButton;
    Ref<Button> _background;
};
}

/*
 * Sets the texts of the banner, and turns the prompt's two buttons into a yes or no.
 */
#include "Application/Scripts/Notifications/LocalNotificationUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(LocalNotificationBanner, Component, _titleText, _bodyText)
COMPONENT(LocalPermissionPrompt, Component, _allowButton, _denyButton)

void LocalNotificationBanner::Show(const std::string& title, const std::string& text)
{
    _titleText->Set(title);
    _bodyText->Set(text);
}

Task<bool> LocalPermissionPrompt::Ask(CancellationToken ct)
{
    // The clicked button is compared with the allowing one, so a denial gives false.
    co_return co_await FirstClick(_allowButton, _denyButton) == _allowButton;
}
}

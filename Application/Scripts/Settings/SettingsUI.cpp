/*
 * Fills the settings window from its handle and passes the player's input on to the handle's
 * callbacks. It stores no setting itself.
 */
#include "Application/Scripts/Settings/SettingsUI.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"

namespace Corvalenta::Application
{
COMPONENT(SettingsUIRoot, UIRoot, _versionText, _hapticsToggle, _soundsToggle, _supportButton, _privacyPolicyButton,
          _revokeConsentButton, _closeButton, _backgroundCloseButton)

void SettingsUIRoot::Init()
{
    _versionText->Set("Version: " + Engine::Current().GetPlatform().VersionText());
    // The toggles are set before the subscriptions below, so showing the saved values cannot be
    // reported as a change.
    _hapticsToggle->SetQuietly(Handle().AreHapticsEnabled);
    _soundsToggle->SetQuietly(Handle().AreSoundsEnabled);

    // The lambdas refer to the callbacks object itself, not to this local name. It must live as
    // long as the subscriptions.
    SettingsUIHandle::ICallbacks& callbacks = Handle().Callbacks;
    _hapticsToggle->Changed.Subscribe(this, [&](bool isOn) { callbacks.OnHapticsToggle(isOn); });
    _soundsToggle->Changed.Subscribe(this, [&](bool isOn) { callbacks.OnSoundsToggle(isOn); });
    _supportButton->Clicked.Subscribe(this, [&] { callbacks.OnSupportButton(); });
    _privacyPolicyButton->Clicked.Subscribe(this, [&] { callbacks.OnPrivacyPolicyButton(); });
    _revokeConsentButton->Clicked.Subscribe(this, [&] { callbacks.OnRevokeConsentButton(); });
}

Task<> SettingsUIRoot::Idle(CancellationToken ct)
{
    // A click on either of these ends the task; the other buttons do not.
    co_await FirstClick(_closeButton, _backgroundCloseButton);
}
}

/*
 * Carries out what the player chooses in the settings. The getters read the save state at each
 * call, and no copy of the settings is kept here. Both setters report the choice to analytics and
 * end in `Change`, which stores and applies it. Tasks started by the support and consent buttons
 * use the service's own token instead of the one that the settings were opened with.
 */
#include "Application/Scripts/Settings/SettingsController.h"

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Settings/SettingsConfig.h"
#include "Application/Scripts/Settings/SettingsSaveState.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UserConsent/IUserConsentUIController.h"
#include "Engine/Audio/AudioSourceSwitch.h"
#include "Engine/Engine.h"
#include "Engine/Platform/IPlatform.h"

namespace Corvalenta::Application
{
namespace
{
// The pointer to member says which switch is meant, so one command serves haptics and sounds.
struct ChangeSettingCommand
{
    bool SettingsSaveState::* Setting;
    bool IsOn;

    void Execute(SettingsSaveState& settings) const { settings.*Setting = IsOn; }
};
}

bool SettingsController::AreHapticsEnabled() const
{
    const auto& settings = _saveState.GetCurrentState().SettingsSaveState;
    // The check is needed because the fields of a missing record read as false, which would turn
    // haptics off for new players.
    return !settings.Exists() || settings->HasHapticsEnabled;
}

bool SettingsController::AreSoundsEnabled() const
{
    const auto& settings = _saveState.GetCurrentState().SettingsSaveState;
    return !settings.Exists() || settings->HasSoundsEnabled;
}

void SettingsController::ApplyCurrentSettings()
{
    _haptics.SetHapticsEnabled(AreHapticsEnabled());
    _sounds.SetSoundsEnabled(AreSoundsEnabled());
    // Sounds have a second switch in the engine. It must get the same value as the sounds
    // controller.
    Engine::Current().Get<AudioSourceSwitch>().IsOn = AreSoundsEnabled();
}

void SettingsController::SetHapticsEnabled(bool isOn)
{
    _analytics.SendEvent({isOn ? "settings_haptics_enable" : "settings_haptics_disable"});
    Change(&SettingsSaveState::HasHapticsEnabled, isOn, UserProperties::Haptics);
}

void SettingsController::SetSoundsEnabled(bool isOn)
{
    _analytics.SendEvent({isOn ? "settings_sounds_enable" : "settings_sounds_disable"});
    Change(&SettingsSaveState::HasSoundsEnabled, isOn, UserProperties::Sounds);
}

void SettingsController::Change(bool SettingsSaveState::* setting, bool isOn, const char* name)
{
    _analytics.SetUserProperty({name, isOn ? "True" : "False"});
    _saveState.ModifyState(ChangeSettingCommand{setting, isOn});
    // Must follow `ModifyState`: the values are read back from the save state, so the old ones
    // would be applied before it. Applying both settings again is harmless to the one that has not
    // changed.
    ApplyCurrentSettings();
}

Task<> SettingsController::ShowSettingsUI(CancellationToken ct)
{
    _analytics.SendEvent({"settings_open"});
    // The handle takes the values of this moment. Later toggles come back through `*this`, which
    // therefore has to outlive the handle.
    co_await _ui.ShowUI(std::make_shared<SettingsUIHandle>(AreHapticsEnabled(), AreSoundsEnabled(), *this), ct);
    // Not sent if showing the settings ends with an exception.
    _analytics.SendEvent({"settings_close"});
}

void SettingsController::OnSupportButton()
{
    _analytics.SendEvent({"settings_support"});
    WriteToSupport(DestructionToken()).Forget();
}

Task<> SettingsController::WriteToSupport(CancellationToken ct)
{
    // Without a config there is no address, and the button does nothing further.
    if (const SettingsConfig* const config = co_await _config.Get(ct))
    {
        // A space is not allowed in a URL, hence `%20` in the subject.
        _platform.OpenUrl("mailto:" + config->SupportMailAddress + "?subject=Jollivast%20Feedback");
    }
}

void SettingsController::OnPrivacyPolicyButton()
{
    _analytics.SendEvent({"settings_privacy_policy"});
    _userConsentUI.OpenPrivacyPolicy();
}

void SettingsController::OnRevokeConsentButton()
{
    _analytics.SendEvent({"settings_revoke_user_consent"});
    // This may take longer than the settings are open: leaving the game closes them, and must not lose the player's
    // choice.
    _userConsentUI.ShowEditGivenConsentUI(DestructionToken()).Forget();
}
}

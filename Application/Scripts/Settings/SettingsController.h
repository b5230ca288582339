/*
 * Combines the interface for other features with the callbacks of the settings window in one
 * service. A toggle in the window takes the same path as a call from elsewhere, so both are
 * reported, saved and applied alike. The services it works with come in through the constructor.
 */
#pragma once

#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/Settings/SettingsUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class IAnalyticsController;
class IHapticsController;
class ISaveStateController;
class ISoundsController;
class IUIController;
class IUserConsentUIController;
struct SettingsConfig;
struct SettingsSaveState;
template <class T>
class IAddressableResourcesProvider;

class SettingsController final : public Service, public ISettingsController, public SettingsUIHandle::ICallbacks
{
public:
    SettingsController(IUIController& ui, IUserConsentUIController& userConsentUI, ISaveStateController& saveState,
                       ISoundsController& sounds, IHapticsController& haptics, IAnalyticsController& analytics,
                       IAddressableResourcesProvider<SettingsConfig>& config, IPlatform& platform)
        : _ui(ui),
          _userConsentUI(userConsentUI),
          _saveState(saveState),
          _sounds(sounds),
          _haptics(haptics),
          _analytics(analytics),
          _config(config),
          _platform(platform)
    {
    }

    /* Brings haptics and sounds in line with the save state. The setters do this themselves, so a
       separate call is needed only when the state was not changed through them. */
    void ApplyCurrentSettings() override;
    Task<> ShowSettingsUI(CancellationToken ct) override;
    void SetHapticsEnabled(bool isOn) override;
    void SetSoundsEnabled(bool isOn) override;
    bool AreHapticsEnabled() const override;
    bool AreSoundsEnabled() const override;

    void OnSupportButton() override;
    void OnPrivacyPolicyButton() override;
    void OnRevokeConsentButton() override;
    void OnHapticsToggle(bool isOn) override { SetHapticsEnabled(isOn); }
    void OnSoundsToggle(bool isOn) override { SetSoundsEnabled(isOn); }

private:
    /* A task, because the address comes from a config that has to be awaited first. */
    Task<> WriteToSupport(CancellationToken ct);
    /* `setting` is the field to store and `name` the user property to report. Both must belong to
       the same switch. */
    void Change(bool SettingsSaveState::* setting, bool isOn, const char* name);

    /* None of these is owned: they must live longer than this service and the tasks it has
       started. */
    IUIController& _ui;
    IUserConsentUIController& _userConsentUI;
    ISaveStateController& _saveState;
    ISoundsController& _sounds;
    IHapticsController& _haptics;
    IAnalyticsController& _analytics;
    IAddressableResourcesProvider<SettingsConfig>& _config;
    IPlatform& _platform;
};
}

/*
 * Describes the settings window in two parts: a handle with what the window needs to know, and a
 * root with its controls. `SettingsController` creates the handle and passes itself as the
 * callbacks, through which the root reports clicks and toggles.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
class Toggle;
}

namespace Corvalenta::Application
{
class SettingsUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnSupportButton() = 0;
        virtual void OnHapticsToggle(bool isOn) = 0;
        virtual void OnSoundsToggle(bool isOn) = 0;
        virtual void OnPrivacyPolicyButton() = 0;
        virtual void OnRevokeConsentButton() = 0;

    protected:
        /* Protected, so that nobody can delete the receiver through this interface. */
        ~ICallbacks() = default;
    };

    SettingsUIHandle(bool areHapticsEnabled, bool areSoundsEnabled, ICallbacks& callbacks)
        : AreHapticsEnabled(areHapticsEnabled), AreSoundsEnabled(areSoundsEnabled), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "SettingsUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    /* The values at the time of opening. They do not follow the toggles, so ask
       `SettingsController` for the current ones. */
    const bool AreHapticsEnabled;
    const bool AreSoundsEnabled;
    /* Not owned: the receiver must outlive the handle. */
    ICallbacks& Callbacks;
};

class SettingsUIRoot final : public UIRoot<SettingsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Text> _versionText;
    Ref<Toggle> _hapticsToggle;
    Ref<Toggle> _soundsToggle;
    Ref<Button> _supportButton;
    Ref<Button> _privacyPolicyButton;
    Ref<Button> _revokeConsentButton;
    Ref<Button> _closeButton;
    Ref<Button> _backgroundCloseButton;
};
}

#pragma once

#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigOverrides.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Content/Template.h"

namespace Corvalenta
{
class Button;
class Dropdown;
class InputField;
class Text;
}

namespace Corvalenta::Application
{
class RemoteConfigCheatsRowUI;

// Lists the remote values, and lets developers note others on this device.
class RemoteConfigCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const IRemoteConfigController& remoteConfig, Preferences& preferences);

private:
    void ShowRows();
    void AddRow(const std::string& key, const RemoteConfigValue& value, bool isOverride);
    void Edit(const std::string& key, const RemoteConfigValue& value);
    void Save();

    Ref<InputField> _keyInput;
    Ref<Dropdown> _typeDropdown;
    Ref<InputField> _valueInput;
    Ref<Button> _saveButton;
    Ref<Node> _rows;
    Template<RemoteConfigCheatsRowUI> _rowTemplate;

    const IRemoteConfigController* _remoteConfig = nullptr;
    std::optional<RemoteConfigOverrides> _overrides;
};

class RemoteConfigCheatsRowUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Ref<Text> _keyLabel;
    Ref<Text> _valueLabel;
    Ref<Button> _editButton;
    Ref<Button> _resetButton; // shown for what is noted on this device
};
}

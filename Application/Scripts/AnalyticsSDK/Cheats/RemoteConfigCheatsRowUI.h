#pragma once

#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigOverrides.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class InputField;
class Text;
class Toggle;
}

namespace Corvalenta::Application
{
// Input controls for a key's values, one for each type.
class RemoteConfigCheatsInputs final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shows only the controls for those types of which `values` has one.
    void Show(const RemoteConfigValues& values);
    // Leaves out the number if what was typed is none.
    RemoteConfigValues Read() const;

private:
    Ref<InputField> _textInput;
    Ref<InputField> _numberInput;
    Ref<Toggle> _flagToggle;

    RemoteConfigValues _shown;
};

// One row of the list: a key, its values, and whether they come from the service or from this device.
class RemoteConfigCheatsRowUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // If `fromService` is empty, the key exists on this device only.
    void Setup(const std::string& key, const RemoteConfigValues& fromService, RemoteConfigOverrides& overrides);
    const std::string& Key() const { return _key; }
    void ShowValues();

private:
    RemoteConfigValues Values() const;
    void Edit();
    void Save();
    void Reset();
    void Delete();

    Ref<Text> _keyLabel;
    Ref<Node> _serviceBanner;
    Ref<Node> _overrideBanner;
    Ref<Node> _localBanner;

    Ref<Node> _reading;
    Ref<Text> _valueLabel;
    Ref<Button> _overrideButton;
    Ref<Button> _editButton;
    Ref<Button> _resetButton;
    Ref<Button> _deleteButton;

    Ref<Node> _editing;
    Ref<RemoteConfigCheatsInputs> _inputs;
    Ref<Button> _saveButton;
    Ref<Button> _cancelButton;

    std::string _key;
    RemoteConfigValues _fromService;
    RemoteConfigOverrides* _overrides = nullptr;
};
}

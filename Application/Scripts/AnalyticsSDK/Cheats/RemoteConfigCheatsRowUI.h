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
// A field for each type of value.
class RemoteConfigCheatsInputs final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Fields for those values that there are.
    void Show(const RemoteConfigValues& values);
    // Without a number that cannot be read.
    RemoteConfigValues Read() const;

private:
    Ref<InputField> _textInput;
    Ref<InputField> _numberInput;
    Ref<Toggle> _flagToggle;

    RemoteConfigValues _shown;
};

// A key with its values, and where they come from.
class RemoteConfigCheatsRowUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Without values from the service the key is one of this device.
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

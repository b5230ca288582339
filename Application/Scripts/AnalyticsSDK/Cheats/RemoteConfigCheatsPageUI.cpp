#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsPageUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"
#include "Utils/Scene/Nodes.h"

#include <charconv>

namespace Corvalenta::Application
{
namespace
{
// The order of the page's list.
enum ValueType
{
    TextValue,
    NumberValue,
    FlagValue
};

std::string ToText(const RemoteConfigValue& value)
{
    if (const auto* const text = std::get_if<std::string>(&value))
    {
        return *text;
    }
    const auto* const number = std::get_if<double>(&value);
    return number ? fmt::to_string(*number) : std::get<bool>(value) ? "true" : "false";
}

// What is no number counts as 0.
RemoteConfigValue Parse(int type, const std::string& text)
{
    switch (type)
    {
    case NumberValue:
    {
        double number = 0;
        std::from_chars(text.data(), text.data() + text.size(), number);
        return number;
    }
    case FlagValue:
        return text == "true";
    default:
        return text;
    }
}
}

COMPONENT(RemoteConfigCheatsPageUI, CheatsPageUI, _keyInput, _typeDropdown, _valueInput, _saveButton, _rows,
          _rowTemplate)
COMPONENT(RemoteConfigCheatsRowUI, Component, _keyLabel, _valueLabel, _editButton, _resetButton)

void RemoteConfigCheatsPageUI::Setup(const IRemoteConfigController& remoteConfig, Preferences& preferences)
{
    _remoteConfig = &remoteConfig;
    _overrides.emplace(preferences);
    _saveButton->Clicked.Subscribe(this, &RemoteConfigCheatsPageUI::Save);
    ShowRows();
}

void RemoteConfigCheatsPageUI::ShowRows()
{
    Utils::DestroyChildren(*_rows);
    RemoteConfigDefaults overrides = _overrides->All();
    for (const std::string& key : _remoteConfig->GetAllKeys())
    {
        if (const auto noted = overrides.extract(key))
        {
            AddRow(key, noted.mapped(), true);
        }
        else if (const auto flag = _remoteConfig->GetBooleanValue(key, true))
        {
            AddRow(key, *flag, false);
        }
        else if (const auto number = _remoteConfig->GetDoubleValue(key, true))
        {
            AddRow(key, *number, false);
        }
        else
        {
            AddRow(key, _remoteConfig->GetStringValue(key, true).value_or(""), false);
        }
    }
    for (const auto& [key, value] : overrides)
    {
        AddRow(key, value, true);
    }
}

void RemoteConfigCheatsPageUI::AddRow(const std::string& key, const RemoteConfigValue& value, bool isOverride)
{
    const RemoteConfigCheatsRowUI& row = _rowTemplate.Instantiate(*_rows);
    row._keyLabel->Set(key);
    row._valueLabel->Set(ToText(value));
    row._editButton->Clicked.Subscribe(this, [this, key, value] { Edit(key, value); });
    row._resetButton->GetNode().SetActive(isOverride);
    row._resetButton->Clicked.Subscribe(this,
                                        [this, key]
                                        {
                                            _overrides->RemoveValue(key);
                                            ShowRows();
                                        });
}

void RemoteConfigCheatsPageUI::Edit(const std::string& key, const RemoteConfigValue& value)
{
    _keyInput->Set(key);
    _typeDropdown->Set(std::holds_alternative<std::string>(value) ? TextValue
                       : std::holds_alternative<double>(value)    ? NumberValue
                                                                  : FlagValue);
    _valueInput->Set(ToText(value));
}

void RemoteConfigCheatsPageUI::Save()
{
    if (!_keyInput->Value().empty())
    {
        _overrides->SetValue(_keyInput->Value(), Parse(_typeDropdown->Value(), _valueInput->Value()));
        ShowRows();
    }
}
}

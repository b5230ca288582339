/*
 * Fills the page with rows for the keys of the service and of this device, and saves new values
 * that a developer types in. `Setup` creates `_overrides` before any row, since `AddRow` hands it
 * to each of them. Changes are written to `_overrides` first, and rows then read them back from
 * there. The service is read during `Setup` only, so rows keep the service values they were made
 * with.
 */
#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsPageUI.h"

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/InputField.h"
#include "Utils/Values/Texts.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// The service stores all values as texts. Each is shown as the narrowest type that its text can be read as.
RemoteConfigValues ReadService(const IRemoteConfigController& remoteConfig, const std::string& key)
{
    constexpr bool suppressExceptions = true; // a value of another type is no error here
    if (const auto flag = remoteConfig.GetBooleanValue(key, suppressExceptions))
    {
        return {.Flag = flag};
    }
    if (const auto number = remoteConfig.GetDoubleValue(key, suppressExceptions))
    {
        return {.Number = number};
    }
    // An empty text still counts as a value. Without it `fromService` would be empty, and the row
    // would take the key for one that exists on this device only.
    return {.Text = remoteConfig.GetStringValue(key, suppressExceptions).value_or("")};
}
}

COMPONENT(RemoteConfigCheatsPageUI, CheatsPageUI, _rows, _rowTemplate, _keyInput, _typeDropdown, _createdInputs,
          _createButton)

void RemoteConfigCheatsPageUI::Setup(const IRemoteConfigController& remoteConfig, Preferences& preferences)
{
    // Starts with all keys that have saved values; the loop takes out those that the service has
    // too. What remains gets rows without service values, and no key is listed twice.
    std::set<std::string> localKeys = _overrides.emplace(preferences).GetAllKeys();
    for (const std::string& key : remoteConfig.GetAllKeys())
    {
        AddRow(key, ReadService(remoteConfig, key));
        localKeys.erase(key);
    }
    for (const std::string& key : localKeys)
    {
        AddRow(key, {});
    }
    _typeDropdown->Changed.Subscribe(this, &RemoteConfigCheatsPageUI::ShowInput);
    _createButton->Clicked.Subscribe(this, &RemoteConfigCheatsPageUI::Create);
    ShowInput();
}

void RemoteConfigCheatsPageUI::AddRow(const std::string& key, const RemoteConfigValues& fromService)
{
    RemoteConfigCheatsRowUI& row = _rowTemplate.Instantiate(*_rows);
    row.GetNode().SetName(key);
    row.Setup(key, fromService, *_overrides);
}

void RemoteConfigCheatsPageUI::ShowInput()
{
    // In the order of the dropdown.
    const RemoteConfigValues empty[] = {{.Text = ""}, {.Number = 0}, {.Flag = false}};
    // The position in the array is the dropdown's value: 0 shows the text input, 1 the number and
    // 2 the toggle. Another order or a further type in the dropdown needs the same change in
    // `empty`.
    _createdInputs->Show(empty[_typeDropdown->Value()]);
}

void RemoteConfigCheatsPageUI::Create()
{
    const std::string key(Utils::Trim(_keyInput->Value()));
    const RemoteConfigValues values = _createdInputs->Read();
    // `values` is empty if the number input is shown and its text is no number. The inputs then
    // stay as they are, so that the entry can be corrected.
    if (key.empty() || values.IsEmpty())
    {
        return;
    }
    _overrides->SetValues(key, values);
    const auto rows = _rows->GetAllBelow<RemoteConfigCheatsRowUI>(Search::All);
    // The key may already have a row, from the service or from an earlier entry. That row is
    // refreshed, as a second one would show the same saved values.
    const auto row = std::ranges::find(rows, key, &RemoteConfigCheatsRowUI::Key);
    if (row != rows.end())
    {
        (*row)->ShowValues();
    }
    else
    {
        AddRow(key, {});
    }
    _keyInput->Set("");
    ShowInput();
}
}

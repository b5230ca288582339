/*
 * Shows one key's values and lets a developer change them on this device. A row is either reading
 * or editing: `Edit` fills the inputs from `Values`, and `Save` writes what `Read` returns to the
 * shared `RemoteConfigOverrides`. `ShowValues` then works out the row's state anew from the saved
 * values, so the row keeps no copy of them that could become outdated.
 */
#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsRowUI.h"

#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"

namespace Corvalenta::Application
{
namespace
{
std::string TextOf(const RemoteConfigValues& values)
{
    std::vector<std::string> lines;
    if (values.Text)
    {
        lines.push_back("Text: " + *values.Text);
    }
    if (values.Number)
    {
        // Rounded for display only. The input gets the number from `fmt::to_string`, so 3.14159
        // reads as 3.14 here but is edited with all its digits.
        lines.push_back(fmt::format("Number: {:.2f}", *values.Number));
    }
    if (values.Flag)
    {
        // The tags are not closed, which is why the flag comes last, after the lines that should
        // stay plain.
        lines.emplace_back(*values.Flag ? "Flag: <color=#00BB00><b>Enabled" : "Flag: <color=#BB0000><b>Disabled");
    }
    return fmt::to_string(fmt::join(lines, "\n"));
}
}

COMPONENT(RemoteConfigCheatsInputs, Component, _textInput, _numberInput, _flagToggle)

void RemoteConfigCheatsInputs::Show(const RemoteConfigValues& values)
{
    // `Read` goes by this and not by the controls, so it returns only types that were shown here.
    _shown = values;
    _textInput->GetNode().SetActive(values.Text.has_value());
    _textInput->Set(values.Text.value_or(""));
    _numberInput->GetNode().SetActive(values.Number.has_value());
    _numberInput->Set(fmt::to_string(values.Number.value_or(0)));
    _flagToggle->GetNode().SetActive(values.Flag.has_value());
    _flagToggle->Set(values.Flag.value_or(false));
}

RemoteConfigValues RemoteConfigCheatsInputs::Read() const
{
    RemoteConfigValues values;
    if (_shown.Text)
    {
        values.Text = _textInput->Value();
    }
    if (_shown.Number)
    {
        // If this stays empty, `SetValues` leaves the saved number as it was.
        values.Number = TypedNumber<double>(_numberInput->Value());
    }
    if (_shown.Flag)
    {
        values.Flag = _flagToggle->Value();
    }
    return values;
}

COMPONENT(RemoteConfigCheatsRowUI, Component, _keyLabel, _serviceBanner, _overrideBanner, _localBanner, _reading,
          _valueLabel, _overrideButton, _editButton, _resetButton, _deleteButton, _editing, _inputs, _saveButton,
          _cancelButton)

void RemoteConfigCheatsRowUI::Setup(const std::string& key, const RemoteConfigValues& fromService,
                                    RemoteConfigOverrides& overrides)
{
    _key = key;
    _fromService = fromService;
    // Only a pointer is kept, so the overrides must outlive the row.
    _overrides = &overrides;
    _keyLabel->Set(key);
    _overrideButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::Edit);
    _editButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::Edit);
    _resetButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::Reset);
    _deleteButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::Delete);
    _saveButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::Save);
    // Cancelling needs no undo: nothing is saved while editing, and `ShowValues` returns to the
    // reading view.
    _cancelButton->Clicked.Subscribe(this, &RemoteConfigCheatsRowUI::ShowValues);
    ShowValues();
}

RemoteConfigValues RemoteConfigCheatsRowUI::Values() const
{
    const RemoteConfigValues noted = _overrides->GetValues(_key);
    // Saved values replace those of the service as a whole and are not mixed with them. If the
    // service has the number 3 and only a flag is saved, the row shows the flag alone.
    return noted.IsEmpty() ? _fromService : noted;
}

void RemoteConfigCheatsRowUI::ShowValues()
{
    // Exactly one of the three states holds. A key that the service lacks is local even though its
    // values are saved like an override, so it offers deleting instead of resetting.
    const bool isLocal = _fromService.IsEmpty();
    const bool isOverride = !isLocal && !_overrides->GetValues(_key).IsEmpty();
    const bool isFromService = !isLocal && !isOverride;
    _serviceBanner->SetActive(isFromService);
    _overrideBanner->SetActive(isOverride);
    _localBanner->SetActive(isLocal);

    _valueLabel->Set(TextOf(Values()));
    _overrideButton->GetNode().SetActive(isFromService);
    _editButton->GetNode().SetActive(!isFromService);
    _resetButton->GetNode().SetActive(isOverride);
    _deleteButton->GetNode().SetActive(isLocal);
    _reading->SetActive(true);
    _editing->SetActive(false);
}

void RemoteConfigCheatsRowUI::Edit()
{
    _inputs->Show(Values());
    _reading->SetActive(false);
    _editing->SetActive(true);
}

void RemoteConfigCheatsRowUI::Save()
{
    _overrides->SetValues(_key, _inputs->Read());
    ShowValues();
}

void RemoteConfigCheatsRowUI::Reset()
{
    _overrides->RemoveValues(_key);
    ShowValues();
}

void RemoteConfigCheatsRowUI::Delete()
{
    _overrides->RemoveValues(_key);
    // A local key has no service values to fall back on, so its row goes too, whereas `Reset`
    // keeps the row.
    Destroy(GetNode());
}
}

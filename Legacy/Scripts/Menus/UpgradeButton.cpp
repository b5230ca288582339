/*
 * Fills the button's texts from a `DataToken` and lets it be pressed only when each needed
 * resource is there.
 */
#include "Legacy/Scripts/Menus/UpgradeButton.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
COMPONENT(UpgradeButton, Component, _resourceOkColor, _insufficientColor, _button, _valueName, _currentValue,
          _upgradedValue, _valueStringFormat, _requiredResourcesIndex, _resourceStringFormat)

void UpgradeButton::UpdateValues(const DataToken& updatedData)
{
    // The format comes from a field, so it is checked only at run time; `{:.0f}` shows 12.6 as 13.
    _currentValue->Set(fmt::format(fmt::runtime(_valueStringFormat), updatedData.CurrentValue));
    _upgradedValue->Set(fmt::format(fmt::runtime(_valueStringFormat), updatedData.UpgradedValue));

    const std::vector<Requirement>& needs = updatedData.RequiredResources;
    // The shorter list sets the limit: surplus texts keep their old state, and surplus needs get
    // no text but still count below.
    for (std::size_t i = 0; i < std::min(needs.size(), _requiredResourcesIndex.size()); ++i)
    {
        Text& text = *_requiredResourcesIndex[i];
        text.GetNode().SetActive(needs[i].Amount > 0);
        text.Set(fmt::format(fmt::runtime(_resourceStringFormat), needs[i].Amount));
        text.SetColor(needs[i].IsEnough ? _resourceOkColor : _insufficientColor);
    }
    _button->SetInteractable(
        std::ranges::all_of(needs, [](const Requirement& need) { return need.Amount <= 0 || need.IsEnough; }));
}
}

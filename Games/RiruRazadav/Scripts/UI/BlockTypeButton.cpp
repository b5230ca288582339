/*
 * Ties a color button to its index: after `Setup` has stored the index and the UI, a click hands
 * the index to `ButtonSetColor`, which also moves the selection mark among the buttons.
 */
#include "Games/RiruRazadav/Scripts/UI/BlockTypeButton.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"

namespace Corvalenta::RiruRazadav
{
COMPONENT(BlockTypeButton, Component, _selectedIndicator, _colorField, _newPrompt)

void BlockTypeButton::Setup(int index, Color color, RiruRazadavUI& ui, bool newColor)
{
    _typeIndex = index;
    _ui = ui;
    _colorField->SetColor(color);
    _newPrompt->SetActive(newColor);
    Get<Button>()->Clicked.Subscribe(this, &BlockTypeButton::ButtonPressed);
}

void BlockTypeButton::ButtonPressed()
{
    _ui->ButtonSetColor(_typeIndex);
}
}

/*
 * Switches a tile between its two looks: the extra graphic is active only while the tile is
 * selected, and the image on the button's node takes the matching color.
 */
#include "Application/Scripts/UI/Utils/SelectableTile.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"

namespace Corvalenta::Application
{
DERIVED_FIELDS(SelectableTile, Component, _button, _selectedGraphic, _defaultColor, _selectedColor)

void SelectableTile::SetSelectedState(bool isSelected)
{
    _selectedGraphic->SetActive(isSelected);
    _button->Get<Image>()->SetColor(isSelected ? _selectedColor : _defaultColor);
}
}

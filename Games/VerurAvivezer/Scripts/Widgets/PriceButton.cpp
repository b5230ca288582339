/*
 * Writes the price with a coin sprite and recolours label and button by comparing coins with
 * price; having exactly the price is enough, and the button's interactability is left alone.
 */
#include "Games/VerurAvivezer/Scripts/Widgets/PriceButton.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Image.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::VerurAvivezer
{
COMPONENT(PriceButton, Component, _cost, _color, _alternativeColor, _disabledTextColor)

void PriceButton::Show(int price, int coins)
{
    const bool isAffordable = coins >= price;
    _cost->Set(R"(<sprite name="Coin">)" + Utils::ToCompactNumber(price));
    _cost->SetColor(isAffordable ? Color::White : _disabledTextColor);
    Get<Image>()->SetColor(isAffordable ? _color : _alternativeColor);
}
}

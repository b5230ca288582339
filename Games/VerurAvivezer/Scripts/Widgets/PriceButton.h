#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::VerurAvivezer
{
// A button with a price in coins. If the player has too few coins it looks disabled, but can still be pressed.
class PriceButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show(int price, int coins);
    Button& GetButton() const { return *Get<Button>(); }

private:
    Ref<Text> _cost;
    Color _color = Color::White;
    // `_alternativeColor` and `_disabledTextColor` are for a player who has too few coins.
    Color _alternativeColor = Color::White;
    Color _disabledTextColor{1, 0, 0};
};
}

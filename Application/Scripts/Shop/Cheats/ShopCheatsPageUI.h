#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class ISaveStateController;

// Lets the bundle be offered again as to a new player.
class ShopCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(ISaveStateController& saveState);

private:
    Ref<Button> _resetUpsellButton;
};
}

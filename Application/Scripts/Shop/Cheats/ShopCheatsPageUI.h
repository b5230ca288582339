#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class ISaveStateController;

// Resets the offers of the first-purchase bundle, so that they begin again as for a new player.
class ShopCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(ISaveStateController& saveState);

private:
    Ref<Button> _resetUpsellButton;
};
}

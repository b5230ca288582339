#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Scene/Component.h"

#include <functional>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// What a bundle holds, with its button: in the shop and in the popups.
class BundleCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Once. A product that is no bundle leaves the card as it is.
    void Show(const ShopProductItem& item, std::function<void()> onBuy);

private:
    Ref<Text> _premiumCurrencyAmountText;
    Ref<Text> _boostTokensAmountText;
    Ref<Button> _purchaseButton;
    Ref<Text> _priceText;
    std::string _defaultPriceText = "Buy";
};
}

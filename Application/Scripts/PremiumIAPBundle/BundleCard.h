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
// Shows what a bundle holds, and a button that buys it. Used in the shop and in popups.
class BundleCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // May be called only once. If the product is not a bundle, the card stays as it is.
    void Show(const ShopProductItem& item, std::function<void()> onBuy);

private:
    Ref<Text> _premiumCurrencyAmountText;
    Ref<Text> _boostTokensAmountText;
    Ref<Button> _purchaseButton;
    Ref<Text> _priceText;
    std::string _defaultPriceText = "Buy";
};
}

/*
 * Fills a card with a bundle's price and contents and ties its button to the caller's purchase
 * function.
 */
#include "Application/Scripts/PremiumIAPBundle/BundleCard.h"

#include "Application/Scripts/PremiumIAPBundle/PremiumBundlesConfig.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(BundleCard, Component, _premiumCurrencyAmountText, _boostTokensAmountText, _purchaseButton, _priceText,
          _defaultPriceText)

void BundleCard::Show(const ShopProductItem& item, std::function<void()> onBuy)
{
    if (const auto* const bundle = dynamic_cast<const IPremiumBundleShopProductConfig*>(item.ProductConfig))
    {
        _priceText->Set(item.PriceText(_defaultPriceText));
        // A bundle without a reward of this kind gives 0, so the card then shows 0 rather than
        // hiding the text.
        _premiumCurrencyAmountText->Set(bundle->PremiumCurrencyAmount());
        _boostTokensAmountText->Set(bundle->BoostTokenAmount());
        _purchaseButton->Clicked.Subscribe(this, std::move(onBuy));
    }
}
}

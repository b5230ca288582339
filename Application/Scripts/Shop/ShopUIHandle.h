#pragma once

#include "Application/Scripts/Shop/IPremiumCurrencyPackCallbacks.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Application/Scripts/UI/UIHandle.h"

#include <array>
#include <vector>

namespace Corvalenta::Application
{
class ITweenedIconsController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

struct ShopUIData
{
    // The packs of gems from tiny to gigantic, each with its amount.
    std::array<ShopProductItem, 6> PremiumCurrencyPacks;
    // While this is false, the shop says that the next pack of gems is doubled.
    ReadOnlyProperty<bool> HasPurchasedDoublePremiumCurrency;
    ReadOnlyProperty<int> PremiumCurrencyAmount;
    std::vector<std::shared_ptr<IShopExtensionProductCatalog>> ExtensionProducts;
    Utils::BreadCrumb Source;
    ITweenedIconsController& TweenedIconsController;
    const TweenedIconsTargetKey& PremiumCurrencyTargetKey;
    const TweenedIconsSourceKey& PremiumCurrencySourceKey;
    IPremiumCurrencyPackCallbacks& Callbacks;
};

class ShopUIHandle final : public UIHandle, public ShopUIData
{
public:
    explicit ShopUIHandle(ShopUIData data) : ShopUIData(std::move(data)) {}

    std::string_view AddressableKey() const override { return "Application/ShopUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};
}

#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/BoostTokens/BoostTokensUpsellPopupUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IShopAnalyticsController;
class IUIController;

// Offers packs of boost tokens to a player who has too few.
class BoostTokensUpsell final : public Service, private BoostTokensUpsellPopupUIHandle::ICallbacks
{
public:
    BoostTokensUpsell(IAddressableResourcesProvider<BoostTokensConfig>& config, IShopController& shop,
                      IShopAnalyticsController& shopAnalytics, IUIController& ui)
        : _config(config), _shop(shop), _shopAnalytics(shopAnalytics), _ui(ui)
    {
    }

    // Returns when the popup has closed. If the configuration is missing, no popup is shown.
    Task<> Show(Utils::BreadCrumb source, CancellationToken ct);

private:
    void OnStartPurchase(int amount, Utils::BreadCrumb source) override;
    Task<> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct) override;

    IAddressableResourcesProvider<BoostTokensConfig>& _config;
    IShopController& _shop;
    IShopAnalyticsController& _shopAnalytics;
    IUIController& _ui;
};
}

#include "Application/Scripts/BoostTokens/BoostTokensUpsell.h"

#include "Application/Scripts/Shop/IShopAnalyticsController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
Task<> BoostTokensUpsell::Show(Utils::BreadCrumb source, CancellationToken ct)
{
    if (const BoostTokensConfig* const config = co_await _config.Get(ct))
    {
        ICallbacks& callbacks = *this;
        // `AwaitUI` throws if `ct` closes the popup, so that the end of a game is not reported as a refusal.
        co_await _ui.AwaitUI(
            std::make_shared<BoostTokensUpsellPopupUIHandle>(CreateBoostTokensPacks(*config, _shop), source, callbacks),
            ct);
    }
}

void BoostTokensUpsell::OnStartPurchase(int amount, Utils::BreadCrumb source)
{
    _shopAnalytics.SendStartPurchaseBoostTokens(amount, std::move(source));
}

Task<> BoostTokensUpsell::OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct)
{
    co_await _shop.TryPurchaseProduct(product, std::move(source), ct);
}
}

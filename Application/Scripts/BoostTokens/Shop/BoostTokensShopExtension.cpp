/*
 * Connects the packs of boost tokens to the shop. It registers itself as an extension, builds a
 * catalog when asked for one, and starts a purchase when that catalog's callbacks report a choice.
 */
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopExtension.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"

namespace Corvalenta::Application
{
void BoostTokensShopExtension::Initialize()
{
    ShopProductHandler::Initialize();
    _shop.RegisterExtension(*this);
}

void BoostTokensShopExtension::Dispose()
{
    ShopProductHandler::Dispose();
    _shop.UnregisterExtension(*this);
}

Task<std::shared_ptr<IShopExtensionProductCatalog>>
BoostTokensShopExtension::GetProductCatalog(Utils::BreadCrumb source, CancellationToken ct)
{
    const BoostTokensConfig* const config = co_await _config.Get(ct);
    if (!config)
    {
        // Without a config there are no packs to build, so the caller gets the default catalog.
        co_return IShopExtensionProductCatalog::DEFAULT;
    }
    // `ICallbacks` is a private base, so the conversion must happen inside this class;
    // `make_shared` could not do it from `*this`.
    ICallbacks& callbacks = *this;
    co_return std::make_shared<BoostTokensShopProductCatalog>(
        CreateBoostTokensPacks(*config, _shop), callbacks, _boostTokens.TokensCount(),
        _boostTokens.GenericTweenedIconsTargetKey(), _boostTokens.GenericTweenedIconsSourceKey(),
        source.Append("boosts"));
}

Task<Owned<RewardHandler>> BoostTokensShopExtension::LoadRewardOf(const IBoostTokensShopProductConfig& product,
                                                                  CancellationToken ct)
{
    return _rewards.LoadRewardHandler(product.RewardConfig(), std::move(ct));
}

void BoostTokensShopExtension::OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source)
{
    // Uses the application's token and is not awaited, so the purchase is not tied to the `ct` of
    // the catalog request.
    _shop.TryPurchaseProduct(*productItem.ProductConfig, std::move(source), _applicationToken).Forget();
}
}

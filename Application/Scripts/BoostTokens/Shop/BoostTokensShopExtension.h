/*
 * Declares the link between the shop and the boost tokens. One object plays three parts: it
 * handles the products of type `IBoostTokensShopProductConfig`, gives out the catalog of packs,
 * and receives that catalog's report that the player wants to buy. The catalog refers back to this
 * object, which must therefore outlive it.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/BoostTokens/BoostTokensConfig.h"
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopProductCatalog.h"
#include "Application/Scripts/Shop/ShopProductHandler.h"

namespace Corvalenta::Application
{
class IBoostTokensController;
class IRewardsController;

// Provides the packs for the shop's section of boost tokens, and grants each pack that is bought, there or in a popup.
class BoostTokensShopExtension final : public ShopProductHandler<IBoostTokensShopProductConfig>,
                                       public IShopController::IExtension,
                                       private BoostTokensShopProductCatalog::ICallbacks
{
public:
    BoostTokensShopExtension(IShopController& shop, IBoostTokensController& boostTokens, IRewardsController& rewards,
                             IAddressableResourcesProvider<BoostTokensConfig>& config,
                             CancellationToken applicationToken)
        : ShopProductHandler(shop),
          _boostTokens(boostTokens),
          _rewards(rewards),
          _config(config),
          _applicationToken(std::move(applicationToken))
    {
    }

    void Initialize() override;
    void Dispose() override;

    Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                          CancellationToken ct) override;
    // Empty because the tokens come from the reward handler that `LoadRewardOf` returns.
    void OnPurchaseSuccess(const IShopProductConfig& product) override {}

private:
    Task<Owned<RewardHandler>> LoadRewardOf(const IBoostTokensShopProductConfig& product,
                                            CancellationToken ct) override;
    // Private here, so it is reached through the `Callbacks` of the catalog.
    void OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source) override;

    // The controllers and the provider are only referred to, and must outlive this object.
    IBoostTokensController& _boostTokens;
    IRewardsController& _rewards;
    IAddressableResourcesProvider<BoostTokensConfig>& _config;
    // Passed to each purchase, which may go on longer than the request that produced the catalog.
    CancellationToken _applicationToken;
};
}

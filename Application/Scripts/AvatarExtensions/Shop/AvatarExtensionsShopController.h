/*
 * Declares the link between the shop, the catalog of packs and the services that a purchase needs.
 * `Initialize` adds the controller to the shop as an extension, and `Dispose` takes it out again.
 * In between, the shop can ask for the catalog, and the cards that show it call back through
 * `ICallbacks`.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopProductCatalog.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class AvatarExtensionsAnalyticsController;
class IRewardInfoPopupController;
class IRewardsController;
class IShopConnectedPremiumCurrencyController;
class IToastsController;
class IUIBlockerController;

// Sells packs of faces, outfits and back attachments in the shop, for gems.
class AvatarExtensionsShopController final : public Service,
                                             public IShopController::IExtension,
                                             public AvatarExtensionsShopProductCatalog::ICallbacks,
                                             public IInitializable,
                                             public IDisposable
{
public:
    AvatarExtensionsShopController(IRewardsController& rewards,
                                   IAddressableResourcesProvider<AvatarExtensionsRewardsConfig>& config,
                                   CancellationToken cancellationToken, IShopConnectedPremiumCurrencyController& wallet,
                                   IShopController& shop, AvatarExtensionsAnalyticsController& analytics,
                                   IRewardInfoPopupController& rewardInfo, IToastsController& toasts,
                                   IUIBlockerController& uiBlocker);

    void Initialize() override { _shop.RegisterExtension(*this); }
    // Must run before the controller is destroyed, since the shop was given a reference to it.
    void Dispose() override { _shop.UnregisterExtension(*this); }

    Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                          CancellationToken ct) override;
    // Empty because packs are paid for and claimed in `OnStartClaimingReward`, which leaves no
    // further step here.
    void OnPurchaseSuccess(const IShopProductConfig& product) override {}

    Task<> OnInfoButtonClicked(std::string title, const Pack& pack, Utils::BreadCrumb source,
                               CancellationToken ct) override;
    Task<bool> OnStartClaimingReward(const Pack& pack, Utils::BreadCrumb source) override;

private:
    // The services are held by reference and not owned, so they must outlive the controller.
    IRewardsController& _rewards;
    IAddressableResourcesProvider<AvatarExtensionsRewardsConfig>& _config;
    // Governs purchases, for which the caller passes no token; the other two tasks use the one
    // that they are given.
    CancellationToken _cancellationToken;
    IShopConnectedPremiumCurrencyController& _wallet;
    // Needed only to register and unregister.
    IShopController& _shop;
    AvatarExtensionsAnalyticsController& _analytics;
    IRewardInfoPopupController& _rewardInfo;
    IToastsController& _toasts;
    IUIBlockerController& _uiBlocker;
};
}

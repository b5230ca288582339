/*
 * Carries what the shop needs to show the bundles: three products, two signals that say which are
 * still worth buying, and the way back for a purchase. The controller builds the catalog on
 * request; the extension UI subscribes to its signals and reports presses through `ICallbacks`.
 */
#pragma once

#include "Application/Scripts/Shop/ShopExtensionUI.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class BundleCard;

struct PremiumBundleShopProductCatalog final : IShopExtensionProductCatalog
{
    class ICallbacks
    {
    public:
        virtual void OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source) = 0;

    protected:
        // Protected, so that a user of the catalog cannot delete the controller through this
        // interface.
        ~ICallbacks() = default;
    };

    PremiumBundleShopProductCatalog(ReadOnlyProperty<bool> hasPurchasedFirstPurchaseBundle,
                                    Stream<bool> hasPurchasedNoAdsOrAreAdsDisabled, ShopProductItem firstPurchaseBundle,
                                    ShopProductItem firstNoAdsBundle, ShopProductItem secondNoAdsBundle,
                                    Utils::BreadCrumb source, ICallbacks& callbacks);

    ReadOnlyProperty<bool> HasPurchasedFirstPurchaseBundle;
    // True if advertisements have been ended by a purchase or are switched off by the remote
    // config.
    Stream<bool> HasPurchasedNoAdsOrAreAdsDisabled;
    ShopProductItem FirstPurchaseBundle;
    ShopProductItem FirstNoAdsBundle;
    ShopProductItem SecondNoAdsBundle;
    Utils::BreadCrumb Source;
    // Not owned: the object behind it must outlive the catalog.
    ICallbacks& Callbacks;
};

// The bundles in the shop. Each card disappears as soon as it would be pointless to buy its bundle.
class PremiumBundleShopExtensionUI final : public ShopExtensionUI<PremiumBundleShopProductCatalog>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void ApplyProductCatalog(const PremiumBundleShopProductCatalog& catalog) override;
    void OnFirstPurchaseUpdated(bool isFirstPurchaseDone);
    void OnNoAdsPurchasedUpdated(bool noAds);

    Ref<BundleCard> _firstPurchaseParent;
    Ref<BundleCard> _noAdsBundlePurchaseParent;
    Ref<BundleCard> _noAds2BundlePurchaseParent;
};
}

/*
 * Fills the three bundle cards of the shop from a catalog and hides those no longer worth buying.
 * The catalog's two signals switch the cards on and off, and a press on a card's button goes back
 * to the catalog's callbacks. The cards keep references into the catalog, so it must live as long
 * as they can be pressed.
 */
#include "Application/Scripts/PremiumIAPBundle/PremiumBundleShopExtensionUI.h"

#include "Application/Scripts/PremiumIAPBundle/BundleCard.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
PremiumBundleShopProductCatalog::PremiumBundleShopProductCatalog(ReadOnlyProperty<bool> hasPurchasedFirstPurchaseBundle,
                                                                 Stream<bool> hasPurchasedNoAdsOrAreAdsDisabled,
                                                                 ShopProductItem firstPurchaseBundle,
                                                                 ShopProductItem firstNoAdsBundle,
                                                                 ShopProductItem secondNoAdsBundle,
                                                                 Utils::BreadCrumb source, ICallbacks& callbacks)
    : HasPurchasedFirstPurchaseBundle(std::move(hasPurchasedFirstPurchaseBundle)),
      HasPurchasedNoAdsOrAreAdsDisabled(std::move(hasPurchasedNoAdsOrAreAdsDisabled)),
      FirstPurchaseBundle(std::move(firstPurchaseBundle)),
      FirstNoAdsBundle(std::move(firstNoAdsBundle)),
      SecondNoAdsBundle(std::move(secondNoAdsBundle)),
      Source(std::move(source)),
      Callbacks(callbacks)
{
}

COMPONENT(PremiumBundleShopExtensionUI, ShopExtensionUI, _firstPurchaseParent, _noAdsBundlePurchaseParent,
          _noAds2BundlePurchaseParent)

void PremiumBundleShopExtensionUI::ApplyProductCatalog(const PremiumBundleShopProductCatalog& catalog)
{
    catalog.HasPurchasedFirstPurchaseBundle.Subscribe(this, &PremiumBundleShopExtensionUI::OnFirstPurchaseUpdated);
    catalog.HasPurchasedNoAdsOrAreAdsDisabled.Subscribe(this, &PremiumBundleShopExtensionUI::OnNoAdsPurchasedUpdated);
    // `item` is a field of the catalog, not a local, so the inner lambda can still refer to it
    // after `show` has returned. The source is copied for each purchase.
    const auto show = [&catalog](BundleCard& card, const ShopProductItem& item)
    { card.Show(item, [&catalog, &item] { catalog.Callbacks.OnStartPurchase(item, catalog.Source); }); };
    show(*_firstPurchaseParent, catalog.FirstPurchaseBundle);
    show(*_noAdsBundlePurchaseParent, catalog.FirstNoAdsBundle);
    show(*_noAds2BundlePurchaseParent, catalog.SecondNoAdsBundle);
}

void PremiumBundleShopExtensionUI::OnFirstPurchaseUpdated(bool isFirstPurchaseDone)
{
    _firstPurchaseParent->GetNode().SetActive(!isFirstPurchaseDone);
}

void PremiumBundleShopExtensionUI::OnNoAdsPurchasedUpdated(bool noAds)
{
    // Both cards follow one signal, since buying either bundle makes the other pointless. It is
    // also true when advertisements are switched off without a purchase.
    _noAdsBundlePurchaseParent->GetNode().SetActive(!noAds);
    _noAds2BundlePurchaseParent->GetNode().SetActive(!noAds);
}
}

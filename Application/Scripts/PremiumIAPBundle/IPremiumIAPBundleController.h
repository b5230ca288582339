#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
// Offers the first-purchase bundle and those that end advertisements. The tasks end when their popup has closed;
// that of `TryShowUpsellPopupForPremiumBundle` also waits until a purchase in it has shown its rewards.
class IPremiumIAPBundleController
{
public:
    virtual const ReadOnlyProperty<bool>& FirstPurchaseDone() const = 0;
    virtual const ReadOnlyProperty<bool>& NoAdsPurchaseDone() const = 0;
    // Whether the player has come far enough on the star road.
    virtual bool HasProgressedEnoughToShowFirstPurchase() const = 0;
    // True once the player has seen an interstitial. After the first one, the offer that follows it is shown before
    // this changes.
    virtual const ReadOnlyProperty<bool>& HasProgressedEnoughToShowNoAdsPurchase() const = 0;

    virtual Task<> ShowUpsellPopupForNoAds(Utils::BreadCrumb source, CancellationToken ct) = 0;
    virtual Task<> ShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // Shows the popup without being asked for it. Does nothing if the player owns the bundle or has not come far
    // enough, if there have been six of these popups, or if the last one was less than 35 minutes ago.
    virtual Task<> TryShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;

protected:
    ~IPremiumIAPBundleController() = default;
};
}

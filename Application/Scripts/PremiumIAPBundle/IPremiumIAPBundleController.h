#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
// Offers the first-purchase bundle and those that end advertisements. The tasks are done when their popup has closed.
class IPremiumIAPBundleController
{
public:
    virtual const ReadOnlyProperty<bool>& FirstPurchaseDone() const = 0;
    virtual const ReadOnlyProperty<bool>& NoAdsPurchaseDone() const = 0;
    virtual bool HasProgressedEnoughToShowFirstPurchase() const = 0;
    virtual const ReadOnlyProperty<bool>& HasProgressedEnoughToShowNoAdsPurchase() const = 0;

    virtual Task<> ShowUpsellPopupForNoAds(Utils::BreadCrumb source, CancellationToken ct) = 0;
    virtual Task<> ShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // Only for a player who has come far enough, six times at most and 35 minutes apart.
    virtual Task<> TryShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;

protected:
    ~IPremiumIAPBundleController() = default;
};
}

#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IPremiumIAPBundleController
{
public:
    virtual const ReadOnlyProperty<bool>& FirstPurchaseDone() const = 0;
    virtual const ReadOnlyProperty<bool>& NoAdsPurchaseDone() const = 0;
    virtual bool HasProgressedEnoughToShowFirstPurchase() const = 0;
    virtual const ReadOnlyProperty<bool>& HasProgressedEnoughToShowNoAdsPurchase() const = 0;

    virtual Task<> ShowUpsellPopupForNoAds(Utils::BreadCrumb source, CancellationToken ct) = 0;
    virtual Task<> ShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // Only now and then.
    virtual Task<> TryShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) = 0;

protected:
    ~IPremiumIAPBundleController() = default;
};
}

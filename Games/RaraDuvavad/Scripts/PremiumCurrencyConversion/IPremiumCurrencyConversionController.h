#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"

namespace Corvalenta::RaraDuvavad
{
// Sells coins for gems, from the third level of each season on. An offer stays as it is until `UpdateOffers`, even
// after its end time.
class IPremiumCurrencyConversionController
{
public:
    virtual const ReadOnlyProperty<OptionalOffer>& CurrentUpgradePopupOffer() const = 0;
    virtual const ReadOnlyProperty<OptionalOffer>& CurrentBadgeOffer() const = 0;
    virtual Task<bool> TryPurchaseCurrentUpgradePopupOffer(CancellationToken ct) = 0;
    virtual void TryShowCurrentBadgeOfferPopup() = 0;
    virtual void UpdateOffers() = 0;

protected:
    ~IPremiumCurrencyConversionController() = default;
};
}

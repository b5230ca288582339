#pragma once

#include "Application/Scripts/BoostPass/UI/BoostPassPromoUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class BoostPassAnalyticsController;
class BoostPassProgress;
class ISaveStateController;
class IStoreSDK;
class IUIController;

// Offers the paid tiers of the current pass, with an overview of what they pay.
class BoostPassTierOffer final : public Service, private BoostPassPromoUIHandle::ICallbacks
{
public:
    BoostPassTierOffer(BoostPassProgress& progress, BoostPassAnalyticsController& analytics,
                       ISaveStateController& saveState, IUIController& ui, CancellationToken applicationToken,
                       IStoreSDK& store)
        : _progress(progress),
          _analytics(analytics),
          _saveState(saveState),
          _ui(ui),
          _applicationToken(std::move(applicationToken)),
          _store(store)
    {
    }

    Task<> ShowPurchasePopup(Utils::BreadCrumb source, CancellationToken ct);

private:
    Task<bool> OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<bool> OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override;
    void OnInfoButton(Utils::BreadCrumb source) override;

    std::string PriceText(BoostPassPurchaseTier owned, BoostPassPurchaseTier wanted) const;
    Task<bool> TryPurchase(BoostPassPurchaseTier tier, Utils::BreadCrumb source, CancellationToken ct);
    Task<> ShowOverview(Utils::BreadCrumb source, CancellationToken ct);

    BoostPassProgress& _progress;
    BoostPassAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    IUIController& _ui;
    CancellationToken _applicationToken;
    IStoreSDK& _store;
};
}

/*
 * Links the purchase popup to the boost pass's progress, save state and analytics. Callers start
 * with `ShowPurchasePopup`; the callbacks are inherited privately, so that other code can't reach
 * them through this class, while the popup gets them as an interface. The popup's handle keeps a
 * reference to this object, which must therefore outlive it.
 */
#pragma once

#include "Application/Scripts/BoostPass/UI/BoostPassPromoUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class BoostPassAnalyticsController;
class BoostPassProgress;
class ISaveStateController;
class IUIController;

// Offers the paid tiers of the current pass, with an overview of their rewards. No payment is taken: the player gets
// the chosen tier.
class BoostPassTierOffer final : public Service, private BoostPassPromoUIHandle::ICallbacks
{
public:
    BoostPassTierOffer(BoostPassProgress& progress, BoostPassAnalyticsController& analytics,
                       ISaveStateController& saveState, IUIController& ui, CancellationToken applicationToken)
        : _progress(progress),
          _analytics(analytics),
          _saveState(saveState),
          _ui(ui),
          _applicationToken(std::move(applicationToken))
    {
    }

    Task<> ShowPurchasePopup(Utils::BreadCrumb source, CancellationToken ct);

private:
    Task<bool> OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<bool> OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override;
    void OnInfoButton(Utils::BreadCrumb source) override;

    // Returns false, without changing the save state, if there is no configuration or the player
    // has this tier or a higher one.
    bool TryGrant(BoostPassPurchaseTier tier, const Utils::BreadCrumb& source);
    Task<> ShowOverview(Utils::BreadCrumb source, CancellationToken ct);

    BoostPassProgress& _progress;
    BoostPassAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    IUIController& _ui;
    // Passed to an overview opened by the info button, whose callback brings no token.
    CancellationToken _applicationToken;
};
}

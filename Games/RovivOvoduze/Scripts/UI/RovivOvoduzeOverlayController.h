/*
 * Keeps what the overlay shows in four properties and receives its clicks. Other services change
 * the display through the small setters and need no reference to the screen. A click on the map or
 * on a boost is handled here, while a click on the currency offer is passed on as an event.
 */
#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/UI/OverlayUI.h"
#include "Shared/Scripts/CurrencyOffers/OfferBadgeBehaviour.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IBoostTokensController;
class ITimeController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RovivOvoduze
{
class BoostsController;
class RestaurantRecord;

class RovivOvoduzeOverlayController final : public Service, public RovivOvoduzeOverlayUIHandle::ICallbacks
{
public:
    RovivOvoduzeOverlayController(RestaurantRecord& record, BoostsController& boosts, Application::IUIController& ui,
                                  Application::IBoostTokensController& boostTokens, Application::ITimeController& time,
                                  Application::ITweenedIconsController& tweenedIcons,
                                  Shared::IUniversalMetaController& meta);

    // The controller does nothing more about this click, so a listener has to start the purchase.
    Event<> CurrentPremiumToGameCurrencyOfferClicked;

    // Returns when the display is visible. It stays open until `run` ends.
    Task<> OpenOverlayUI(CancellationToken run);
    // Can be called repeatedly, as both `OpenOverlayUI` and `PadPayments` may do. Nothing in this
    // class hides the icon again.
    void OpenMapIcon() { _isMapShown.Set(true); }
    void ShowBoosts() { _areBoostsShown.Set(true); }
    // An empty offer hides the badge.
    void SetPremiumToGameCurrencyOffer(std::optional<Shared::BadgeOffer> offer) { _offer.Set(offer); }
    // While true, the button for speed says what it does, and boost tokens are reported as spent because the tutorial
    // asked for it.
    void SetForcedBoost(bool isForced) { _isBoostForced.Set(isForced); }

private:
    // These overrides are private, so the overlay reaches them through `ICallbacks` and not
    // through this class.
    void OnMapButtonClick() override;
    void OnBoosterButtonClick(const std::string& boosterType) override;
    void OnPremiumToGameCurrencyOfferClick() override { CurrentPremiumToGameCurrencyOfferClicked.Raise(); }
    Task<> BuyBoost(std::string type, CancellationToken ct);

    // The services are held by reference and not owned, so they must outlive the controller.
    RestaurantRecord& _record;
    BoostsController& _boosts;
    Application::IUIController& _ui;
    Application::IBoostTokensController& _boostTokens;
    Application::ITimeController& _time;
    Application::ITweenedIconsController& _tweenedIcons;
    Shared::IUniversalMetaController& _meta;
    // A default token until `OpenOverlayUI` stores the one of the run.
    CancellationToken _run;
    Property<bool> _isMapShown;
    Property<bool> _areBoostsShown;
    Property<std::optional<Shared::BadgeOffer>> _offer;
    Property<bool> _isBoostForced;
};
}

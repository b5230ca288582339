/*
 * Keeps two offers for turning premium currency into coins, one for an upgrade popup and one for a
 * badge. Both are reactive properties that may be empty, so views can follow them and have to cope
 * with having no offer. The game flow calls UpdateOffers once a level is loaded, and the purchase
 * methods then act on whichever offer is current. The controller borrows the services it uses, so
 * they have to outlive it.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"

#include <optional>

namespace Corvalenta::Application
{
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::RaraDuvavad
{
class IEconomyController;
class ILevelController;
struct RaraDuvavadSaveState;

class PremiumCurrencyConversionController final : public Service,
                                                  public IPremiumCurrencyConversionController,
                                                  public IInitializable
{
public:
    PremiumCurrencyConversionController(
        Application::IAddressableResourcesProvider<PremiumCurrencyConversionOfferCollectionConfig>& provider,
        Application::IShopConnectedPremiumCurrencyController& gems, IEconomyController& economy,
        Application::IUIController& ui, Application::ITimeController& time,
        Application::ISaveStateController& saveState, Application::ITweenedIconsController& tweenedIcons,
        ILevelController& level, CancellationToken lifetime);

    void Initialize() override;

    const ReadOnlyProperty<OptionalOffer>& CurrentUpgradePopupOffer() const override
    {
        return _currentUpgradePopupOffer;
    }
    const ReadOnlyProperty<OptionalOffer>& CurrentBadgeOffer() const override { return _currentBadgeOffer; }
    Task<bool> TryPurchaseCurrentUpgradePopupOffer(CancellationToken ct) override;
    void TryShowCurrentBadgeOfferPopup() override;
    void UpdateOffers() override;

private:
    OptionalOffer FindUpgradePopupOffer() const;
    // Not const, unlike the functions on either side, so it may change the controller while it
    // makes an offer.
    OptionalOffer GenerateBadgeOffer();
    // An empty end time is a valid argument, so callers can ask for an offer without a deadline.
    OptionalOffer MakeOffer(const PremiumCurrencyConversionOfferConfig& entry, std::optional<DateTime> endTime) const;
    // Buys the current offer of the badge, which may be a newer one than the popup shows.
    Task<bool> PurchaseFlow(CancellationToken ct);
    // Takes the offer by value, so a suspended purchase keeps its own copy even if the current
    // offer is replaced meanwhile.
    Task<bool> Purchase(PremiumCurrencyToCoinsConversionOffer offer, CancellationToken ct);

    Application::IAddressableResourcesProvider<PremiumCurrencyConversionOfferCollectionConfig>& _provider;
    Application::IShopConnectedPremiumCurrencyController& _gems;
    IEconomyController& _economy;
    Application::IUIController& _ui;
    Application::ITimeController& _time;
    Application::ISaveStateController& _saveState;
    Application::ITweenedIconsController& _tweenedIcons;
    ILevelController& _level;
    CancellationToken _lifetime;
    // Const view of the save: changes go through _saveState, not through this reference.
    const RaraDuvavadSaveState& _record;
    // Null after construction unless the constructor sets it, so readers have to come after that
    // point.
    const PremiumCurrencyConversionOfferCollectionConfig* _config = nullptr;
    Property<OptionalOffer> _currentUpgradePopupOffer;
    Property<OptionalOffer> _currentBadgeOffer;
};
}

#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Offers/MoneyOffer.h"

#include <optional>
#include <vector>

namespace Corvalenta::Application
{
class IAnalyticsController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::RovivOvoduze
{
class RestaurantRecord;
class RovivOvoduzeOverlayController;
class TableController;

// Offers money for gems from time to time, by a badge on the display.
class PremiumCurrencyConversionController final : public Service
{
public:
    PremiumCurrencyConversionController(
        Application::IAddressableResourcesProvider<PremiumCurrencyConversionConfig>& configProvider,
        RestaurantRecord& record, TableController& tables, RovivOvoduzeOverlayController& overlay,
        Application::IShopConnectedPremiumCurrencyController& premium, Application::IUIController& ui,
        Application::ITweenedIconsController& tweenedIcons, Application::ITimeController& time,
        Application::IAnalyticsController& analytics);

    // Runs until `ct` is cancelled. `TableController` must have been set up before.
    Task<> UpdateOffers(CancellationToken ct);

private:
    void UpdateOffer();
    Task<> ShowPopup(PremiumToGameCurrencyOffer offer, CancellationToken ct);
    // The player gets what was bought even if the offer ended while its popup was open.
    Task<bool> PurchaseFlow(PremiumToGameCurrencyOffer offer, CancellationToken ct);
    Application::AnalyticsParameter DurationOf(const PremiumToGameCurrencyOffer& offer) const;
    // `details` are reported between the offer's id and the amounts.
    void Report(const char* name, const PremiumToGameCurrencyOffer& offer,
                std::vector<Application::AnalyticsParameter> details);

    Application::IAddressableResourcesProvider<PremiumCurrencyConversionConfig>& _configProvider;
    RestaurantRecord& _record;
    TableController& _tables;
    RovivOvoduzeOverlayController& _overlay;
    Application::IShopConnectedPremiumCurrencyController& _premium;
    Application::IUIController& _ui;
    Application::ITweenedIconsController& _tweenedIcons;
    Application::ITimeController& _time;
    Application::IAnalyticsController& _analytics;
    const PremiumCurrencyConversionConfig* _config = nullptr;
    std::optional<PremiumToGameCurrencyOffer> _offer;
};
}

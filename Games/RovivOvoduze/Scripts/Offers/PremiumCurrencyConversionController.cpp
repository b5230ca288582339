/*
 * Keeps at most one offer of money for gems current, shows it as a badge and sells it through a
 * popup. A loop looks for a tier and an open time window, then waits until the offer is over or,
 * without one, for a short while. A click on the badge opens the popup with its own copy of the
 * offer, so the loop may replace the current one meanwhile. A purchase triggers a new look itself,
 * and the steps are reported to analytics.
 */
#include "Games/RovivOvoduze/Scripts/Offers/PremiumCurrencyConversionController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Standstill.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"
#include "Shared/Scripts/CurrencyOffers/OfferBadgeBehaviour.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/TimerText.h"

#include <memory>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
namespace Dimensions = AnalyticsParameters::Dimensions;
namespace Metrics = AnalyticsParameters::Metrics;

constexpr double SecondsBetweenLooks = 10;
// Used for reading the dates as well as in the commands that write them, so both work on the same
// member of the save state.
constexpr auto Dates = &RovivOvoduzeSaveState::PremiumCurrencyConversionSaveState;
}

PremiumCurrencyConversionController::PremiumCurrencyConversionController(
    IAddressableResourcesProvider<PremiumCurrencyConversionConfig>& configProvider, RestaurantRecord& record,
    TableController& tables, RovivOvoduzeOverlayController& overlay, IShopConnectedPremiumCurrencyController& premium,
    IUIController& ui, ITweenedIconsController& tweenedIcons, ITimeController& time, IAnalyticsController& analytics)
    : _configProvider(configProvider),
      _record(record),
      _tables(tables),
      _overlay(overlay),
      _premium(premium),
      _ui(ui),
      _tweenedIcons(tweenedIcons),
      _time(time),
      _analytics(analytics)
{
}

Task<> PremiumCurrencyConversionController::UpdateOffers(CancellationToken ct)
{
    _config = co_await _configProvider.Get(ct);
    _overlay.CurrentPremiumToGameCurrencyOfferClicked.Subscribe(ct,
                                                                [this, ct]
                                                                {
                                                                    // The offer may have gone since the badge was drawn;
                                                                    // the click then does nothing.
                                                                    if (_offer)
                                                                    {
                                                                        ShowPopup(*_offer, ct).Forget();
                                                                    }
                                                                });
    while (true)
    {
        UpdateOffer();
        // The wait reads the current offer anew on each check. A purchase can clear it or put
        // another in its place, so it is tested for being empty before its end is compared.
        if (_offer)
        {
            // The date goes on while the game stands still, but the badge stays until the player can see it go.
            co_await WaitUntil([this] { return !Standstill::IsOn() && (!_offer || _offer->EndTime < _time.UtcNow()); });
        }
        else
        {
            // Without an offer there is no end to wait for, so a newly unlocked table or the end
            // of a cool-down is noticed at the next look.
            co_await Delay(SecondsBetweenLooks);
        }
    }
}

void PremiumCurrencyConversionController::UpdateOffer()
{
    // Cleared first, so that a missing config, too few tables or no open window all end without an
    // offer and the overlay is told so below.
    _offer.reset();
    const DateTime now = _time.UtcNow();
    if (const auto* const tier = _config ? _config->TierFor(_tables.UnlockedTableCount()) : nullptr)
    {
        const Shared::OfferTerms terms{.Duration = Utils::Seconds(tier->Duration),
                                       .CoolDown = Utils::Seconds(tier->CoolDown),
                                       .IsSinglePurchase = true};
        if (const auto window = Shared::FindOfferWindow(*(_record.State().*Dates), now, terms))
        {
            // A window without an end gets the present time as its end, so the loop looks again as
            // soon as the clock has moved on.
            _offer = {tier->Id(), tier->RequiredPremiumCurrency, tier->RewardedGameCurrency,
                      window->EndTime.value_or(now)};
            // A window that was already running is taken up again without a new date or report.
            // Otherwise each look would restart it and count it as another offer.
            if (window->IsNew)
            {
                _record.Apply(Shared::RecordGeneratedBadgeOfferTimeCommand<RovivOvoduzeSaveState, Dates>{now});
                Report("sb_pcc_new_offer", *_offer, {});
            }
        }
    }
    _overlay.SetPremiumToGameCurrencyOffer(
        _offer.transform([](const auto& offer) { return Shared::BadgeOffer{offer.EndTime}; }));
}

Task<> PremiumCurrencyConversionController::ShowPopup(PremiumToGameCurrencyOffer offer, CancellationToken ct)
{
    Report("sb_pcc_popup_open", offer, {DurationOf(offer)});
    Shared::OfferPurchase purchase{[this, offer](CancellationToken popup)
                                   { return PurchaseFlow(offer, std::move(popup)); }, _record.GameCurrency(),
                                   _tweenedIcons, DudodEvodavConsts::GameCurrencyTargetKey};
    // Shared, so that the result can still be read here after the popup has closed. Without a
    // result it counts as closed.
    const auto popup = std::make_shared<PremiumToGameCurrencyOfferPopupUIHandle>(offer, std::move(purchase), _time);
    co_await _ui.AwaitUI(popup, ct);
    Report("sb_pcc_popup_close", offer,
           {DurationOf(offer), Dimensions::Result(popup->Result().value_or(false) ? "purchase" : "close")});
}

Task<bool> PremiumCurrencyConversionController::PurchaseFlow(PremiumToGameCurrencyOffer offer, CancellationToken ct)
{
    Report("sb_pcc_purchase_start", offer, {DurationOf(offer)});
    // Passed along with the price instead of being applied here, so there is nothing to take back
    // here if the gems are not spent.
    std::vector<SaveStateCommand> goods{
        IncreaseGameCurrencySaveStateCommand{offer.RewardedGameCurrency},
        Shared::RecordPurchasedBadgeOfferTimeCommand<RovivOvoduzeSaveState, Dates>{_time.UtcNow()}};
    const bool isBought = co_await _premium.TrySpend(offer.RequiredPremiumCurrency, offer.Id, std::move(goods), ct);
    // The money was not added through the record, so it has to read its amount again. This comes
    // before the success report, which includes that amount.
    _record.UpdateGameCurrencyFromSaveState();
    // Looks again now that the purchase date may be set. This can clear the current offer, so the
    // report below uses the copy.
    UpdateOffer();
    if (isBought)
    {
        Report("sb_pcc_purchase_success", offer, {DurationOf(offer)});
    }
    co_return isBought;
}

AnalyticsParameter PremiumCurrencyConversionController::DurationOf(const PremiumToGameCurrencyOffer& offer) const
{
    // The time left, not the time passed. It is negative once the offer has ended, which can
    // happen while the popup is open.
    return Metrics::Duration(offer.EndTime - _time.UtcNow());
}

void PremiumCurrencyConversionController::Report(const char* name, const PremiumToGameCurrencyOffer& offer,
                                                 std::vector<AnalyticsParameter> details)
{
    // An opened popup thus sends the id, the time left, the cost, the reward and then both
    // balances at the moment of sending.
    details.insert(details.begin(), Dimensions::Id(offer.Id));
    details.insert(details.end(),
                   {Metrics::CurrencyCost(offer.RequiredPremiumCurrency), Metrics::Count(offer.RewardedGameCurrency),
                    Metrics::PremiumCurrency(_premium.CurrentAmount().Get()),
                    Metrics::GameCurrency(_record.GameCurrency().Get())});
    _analytics.SendEvent({name, std::move(details)});
}
}

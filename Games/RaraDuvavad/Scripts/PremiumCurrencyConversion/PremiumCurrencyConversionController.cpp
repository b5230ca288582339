/*
 * Makes the current popup and badge offers from the config, the upgrade costs and the saved dates,
 * and sells them for gems. `UpdateOffers` replaces both offers together. It runs when an upgrade
 * cost changes, after each purchase attempt and on request, but has no effect until `Initialize`
 * has loaded the config. Both ways of buying meet in `Purchase`, which hands the goods over with
 * the payment and then refreshes the economy before the offers.
 */
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/PremiumCurrencyConversionController.h"

#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/OfferUI.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Level indexes start at 0, so 2 is the third level.
constexpr int FirstLevelIndexWithOffers = 2;
// Tells the shared badge commands which field of the record holds their dates.
constexpr auto Dates = &RaraDuvavadSaveState::PremiumCurrencyConversionSaveState;

struct AddCoinsCommand
{
    int Amount = 0;

    void Execute(RaraDuvavadSaveState& record) const
    {
        // Zero is refused as well, and the record then stays unchanged.
        if (Amount < 1)
        {
            LogError("Attempt to add negative amount ({}) of coins", Amount);
            return;
        }
        // A sum beyond the largest amount stays at that amount instead of overflowing.
        record.CoinsAmount = Utils::AddSaturated(record.CoinsAmount, Amount);
    }
};
}

PremiumCurrencyConversionController::PremiumCurrencyConversionController(
    IAddressableResourcesProvider<PremiumCurrencyConversionOfferCollectionConfig>& provider,
    IShopConnectedPremiumCurrencyController& gems, IEconomyController& economy, IUIController& ui,
    ITimeController& time, ISaveStateController& saveState, ITweenedIconsController& tweenedIcons,
    ILevelController& level, CancellationToken lifetime)
    : _provider(provider),
      _gems(gems),
      _economy(economy),
      _ui(ui),
      _time(time),
      _saveState(saveState),
      _tweenedIcons(tweenedIcons),
      _level(level),
      _lifetime(std::move(lifetime)),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void PremiumCurrencyConversionController::Initialize()
{
    // The coins of an offer depend on the dearer of the two upgrades, so a change of either cost
    // makes the offers out of date.
    _economy.CapacityUpgradeCost().Subscribe(this, &PremiumCurrencyConversionController::UpdateOffers);
    _economy.StrengthUpgradeCost().Subscribe(this, &PremiumCurrencyConversionController::UpdateOffers);
    // Loading runs in the background. Its end does not make offers by itself: the next
    // `UpdateOffers` does.
    Start(*this, [this](CancellationToken ct) -> Task<> { _config = co_await _provider.Get(ct); });
}

Task<bool> PremiumCurrencyConversionController::TryPurchaseCurrentUpgradePopupOffer(CancellationToken ct)
{
    // A copy, because `Purchase` replaces the property's value before this method is done.
    if (const OptionalOffer offer = _currentUpgradePopupOffer.Get())
    {
        co_return co_await Purchase(*offer, ct);
    }
    LogError("Attempt to purchase premium currency conversion offer when there is no offer");
    co_return false;
}

void PremiumCurrencyConversionController::TryShowCurrentBadgeOfferPopup()
{
    if (const OptionalOffer offer = _currentBadgeOffer.Get())
    {
        // The callback does not hold the offer. `PurchaseFlow` looks it up when the player buys.
        Shared::OfferPurchase purchase{[this](CancellationToken ct) { return PurchaseFlow(std::move(ct)); },
                                       _economy.Coins(), _tweenedIcons, COINS_TARGET_KEY};
        // The popup is not awaited, so this method returns while it is still open.
        _ui.ShowUI(std::make_shared<PremiumCurrencyToCoinsOfferPopupUIHandle>(*offer, std::move(purchase), _time),
                   _lifetime)
            .Forget();
    }
}

void PremiumCurrencyConversionController::UpdateOffers()
{
    if (_config)
    {
        const bool hasOffers = _level.CurrentLevelIndex().Get() >= FirstLevelIndexWithOffers;
        // Below the first level with offers, both properties are emptied, so that no offer from an
        // earlier level remains.
        _currentUpgradePopupOffer.SetAndNotify(hasOffers ? FindUpgradePopupOffer() : std::nullopt);
        _currentBadgeOffer.SetAndNotify(hasOffers ? GenerateBadgeOffer() : std::nullopt);
    }
}

OptionalOffer PremiumCurrencyConversionController::FindUpgradePopupOffer() const
{
    // Only the first entry of this type counts, and it gets no end time even if it is marked as
    // limited.
    const auto entry = std::ranges::find(_config->Offers, ConversionOfferType::UpgradePopup,
                                         &PremiumCurrencyConversionOfferConfig::OfferType);
    return entry != _config->Offers.end() ? MakeOffer(*entry, std::nullopt) : std::nullopt;
}

OptionalOffer PremiumCurrencyConversionController::GenerateBadgeOffer()
{
    const DateTime now = _time.UtcNow();
    for (const auto& entry : _config->Offers)
    {
        // Entries are tried in the order of the config. Each brings its own terms but is checked
        // against the same saved dates, and the first one with a window wins.
        const auto window =
            entry.OfferType == ConversionOfferType::Badge
                ? Shared::FindOfferWindow(*_record.PremiumCurrencyConversionSaveState, now, entry.Terms())
                : std::nullopt;
        if (window)
        {
            if (window->IsNew)
            {
                // Only a new window is recorded. Saving the date at every update would keep moving
                // the start, and the offer would never run out.
                _saveState.ModifyState(Shared::RecordGeneratedBadgeOfferTimeCommand<RaraDuvavadSaveState, Dates>{now});
            }
            return MakeOffer(entry, window->EndTime);
        }
    }
    return std::nullopt;
}

OptionalOffer PremiumCurrencyConversionController::MakeOffer(const PremiumCurrencyConversionOfferConfig& entry,
                                                             std::optional<DateTime> endTime) const
{
    // With upgrade costs of 300 and 450, a factor of 2 and a value of 20, the offer gives 900
    // coins for 40 gems before any discount.
    return entry.MakeOffer(std::max(_economy.StrengthUpgradeCost().Get(), _economy.CapacityUpgradeCost().Get()),
                           _config->PremiumCurrencyUpgradeValue, endTime);
}

Task<bool> PremiumCurrencyConversionController::PurchaseFlow(CancellationToken ct)
{
    const OptionalOffer offer = _currentBadgeOffer.Get();
    // Returns false if the badge offer has gone meanwhile. Passing `_lifetime` instead of `ct`
    // lets a payment that has begun go on when the popup's token is cancelled.
    co_return (offer && co_await Purchase(*offer, _lifetime));
}

// Takes the offer by value, since `UpdateOffers` replaces the current one before this method ends.
Task<bool> PremiumCurrencyConversionController::Purchase(PremiumCurrencyToCoinsConversionOffer offer,
                                                         CancellationToken ct)
{
    // Both kinds of offer record the same date. So a purchase on the upgrade screen also ends a badge's offer that can
    // be bought only once.
    std::vector<SaveStateCommand> goods{
        AddCoinsCommand{offer.RewardedCoinsAmount},
        Shared::RecordPurchasedBadgeOfferTimeCommand<RaraDuvavadSaveState, Dates>{_time.UtcNow()}};
    // The coins and the purchase date travel with the price as the goods of one payment, so
    // nothing has to be added here after the wait. The date is the moment before the wait.
    const bool isBought =
        co_await _gems.TrySpend(offer.RequiredPremiumCurrency, "wc_upgrade_pc_conversion", std::move(goods), ct);
    // `AddCoinsCommand` writes to the record directly, so the economy has to read it again. This
    // comes before `UpdateOffers`, which takes the upgrade costs from the economy. Both also run
    // after a failed purchase.
    _economy.UpdateFromSaveState();
    UpdateOffers();
    co_return isBought;
}
}

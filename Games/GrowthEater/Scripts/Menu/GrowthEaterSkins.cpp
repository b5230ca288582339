/*
 * Handles what the player does with skins: opening the popups, selecting, unlocking, upgrading and
 * keeping a gifted one. Changes to the saved record are made by commands, while the skin worn in
 * the current run is kept in the session's state. For a purchase, `UpgradeSkin` chooses the kind
 * of payment, `Pay` collects it and hands over the command, and only a successful payment is
 * reported to analytics.
 */
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterSkins.h"

#include "Engine/Core/Log.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::GrowthEater
{
using namespace Application;

GrowthEaterSkins::GrowthEaterSkins(GrowthEaterSession& session, GrowthEaterAdvertisementController& ads,
                                   GrowthEaterAnalyticsController& analytics, IUIController& ui,
                                   IShopConnectedPremiumCurrencyController& premium,
                                   IPlayerCharacterVisualsController& avatars, IHatsController& hats)
    : _session(session), _ads(ads), _analytics(analytics), _ui(ui), _premium(premium), _wardrobe{avatars, hats}
{
}

const GrowthEaterSkinConfig* GrowthEaterSkins::FindSkin(const std::string& id) const
{
    const GrowthEaterSkinConfig* const skin = _session.FindSkin(id);
    if (!skin)
    {
        LogError("Skin config {} not found", id);
    }
    return skin;
}

// Not a coroutine itself, so the analytics event is sent at the call, even before the returned
// task is awaited.
Task<> GrowthEaterSkins::ShowSkinPopup(CancellationToken ct)
{
    _analytics.SendOpenSkins(_session.Record().Level);
    return _ui.ShowUI(std::make_shared<GrowthEaterSkinsUIHandle>(_session, *this), std::move(ct));
}

// `id` is taken by value, because the coroutine may outlive the caller's string.
Task<> GrowthEaterSkins::ShowSkinUpgradePopup(std::string id, CancellationToken ct)
{
    if (const GrowthEaterSkinConfig* const skin = FindSkin(id))
    {
        co_await _ui.ShowUI(std::make_shared<GrowthEaterUpgradeSkinUIHandle>(_session, *this, *skin), ct);
    }
}

Task<> GrowthEaterSkins::OfferGiftedSkin(CancellationToken ct)
{
    const GrowthEaterSkinConfig* const skin = FindSkin(_session.State().SelectedSkinId.Get());
    if (!skin)
    {
        co_return;
    }
    const auto offer = std::make_shared<GrowthEaterGiftSkinUnlockUIHandle>(_session, *skin);
    co_await _ui.AwaitUI(offer, ct);
    // The advertisement starts only after a click on its button, and the record changes only if it
    // returns true. The unlock comes before the selection, so that the record selects a skin that
    // is already unlocked.
    if (offer->AdButtonClicked && co_await _ads.ShowSkinUnlockAd(*skin, SkinAdUnlockSource::skin_gift, ct))
    {
        _session.Apply(GrowthEaterSkinUpgradeCommand{.Skin = *skin, .AdWatched = true});
        _session.Apply(GrowthEaterSkinSelectCommand{skin->ID});
    }
}

void GrowthEaterSkins::SelectSkin(const std::string& id)
{
    if (!_session.FindSkin(id))
    {
        LogError("Could not find skin with id {}", id);
        return;
    }
    // The record keeps the choice for later runs, whose state is filled from it. The current run
    // has its own copy, which must be set as well.
    _session.Apply(GrowthEaterSkinSelectCommand{id});
    _session.State().SelectedSkinId = id;
    _analytics.SendSelectSkin(_session.Record().Level, id);
}

Task<> GrowthEaterSkins::UpgradeSkin(std::string id, CancellationToken ct)
{
    const GrowthEaterSaveState& record = _session.Record();
    if (!record.FindSkinState(id))
    {
        LogError("Skin state {} not found", id);
        co_return;
    }
    const GrowthEaterSkinConfig* const skin = FindSkin(id);
    const int level = _session.GetSkinLevel(id);
    // Without a configuration or a price for this level, the request ends with no change.
    const std::optional<Cost> cost = skin ? skin->GetCostForLevel(level) : std::nullopt;
    if (!cost)
    {
        co_return;
    }
    // Some skins are unlocked by advertisements only. If there are too few coins for a further level, an advertisement
    // pays.
    const bool lacksCoins = record.Coins < cost->CoinCost;
    // A new skin with an `AdUnlockCount` of 3 is paid by advertisement even if the coins would
    // suffice. An upgrade that costs 500 coins is paid that way only if the player has fewer, say
    // 300.
    const bool isPaidByAd = level == 0 ? skin->AdUnlockCount > 0 : lacksCoins;
    const PurchaseType paidWith = isPaidByAd                      ? PurchaseType::advertisement
                                  : cost->PremiumCurrencyCost > 0 ? PurchaseType::premium_currency
                                                                  : PurchaseType::soft_currency;
    // Collected before `Pay` changes anything, so analytics gets the balances from before the
    // purchase.
    const SkinPayment payment{paidWith, cost->CoinCost, record.Coins, cost->PremiumCurrencyCost,
                              PremiumCurrency().Get()};
    // A new skin that needs more coins than the player has, and has no unlock by advertisement,
    // ends here without a call to `Pay`.
    if ((lacksCoins && !isPaidByAd) || !co_await Pay(*skin, level, payment, ct))
    {
        co_return;
    }
    // `level` was read before the payment, so 0 still means a first unlock here.
    if (level > 0)
    {
        _analytics.SendPurchaseSkinUpgrade(record.Level, id, level, payment);
    }
    else
    {
        _analytics.SendPurchaseSkin(record.Level, id, payment);
    }
    _session.ShowCoins();
}

Task<bool> GrowthEaterSkins::Pay(const GrowthEaterSkinConfig& skin, int level, SkinPayment payment,
                                 CancellationToken ct)
{
    // The command may already say that an advertisement was watched, but it is applied only after
    // that advertisement has succeeded.
    const GrowthEaterSkinUpgradeCommand command{skin, payment.PaidWith == PurchaseType::advertisement};
    if (payment.PaidWith == PurchaseType::premium_currency)
    {
        // The skin is saved together with the payment, so that the program cannot be closed in between.
        std::vector<SaveStateCommand> bought{command};
        // This branch returns without `Apply`, because `TrySpend` receives the command. Applying
        // it here too would hand it over twice.
        co_return co_await _premium.TrySpend(payment.PremiumCurrencyCost, "ge_skin", std::move(bought), ct);
    }
    if (command.AdWatched)
    {
        Task<bool> ad = level == 0 ? _ads.ShowSkinUnlockAd(skin, SkinAdUnlockSource::skin_menu, ct)
                                   : _ads.ShowSkinUpgradeAd(skin, level, ct);
        if (!co_await std::move(ad))
        {
            co_return false;
        }
    }
    // Reached directly when coins pay. They are not checked here, so the caller must have made
    // sure that there are enough.
    _session.Apply(command);
    co_return true;
}
}

/*
 * Runs the purchase of upgrades from entering an office to the effect on the player or staff. Zone
 * changes open and hide popups, whose clicks come back through the callbacks and start a payment.
 * Once it succeeds and the new level is in the record, `Deliver` refreshes the published levels,
 * reports the upgrade and plays the effect. Advertisements are limited by one kind of token per
 * track, which is refilled when the wallet grows.
 */
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeShopController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeEngine.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/BreadCrumb.h"

#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// The price that is taken. The configured prices are only shown, and decide whether an advertisement is offered.
constexpr int PremiumPriceOfUpgrade = 5;
}

UpgradeShopController::UpgradeShopController(Shared::ISceneEnginesController& sceneEngines, RestaurantRecord& record,
                                             IUIController& ui, IAdsController& ads, PlayerController& player,
                                             NoAdsController& noAds, UpgradeController& upgrades,
                                             WorkerController& workers,
                                             IShopConnectedPremiumCurrencyController& premium,
                                             IAdsTokenController& adTokens, RovivOvoduzeAnalyticsController& analytics)
    : _sceneEngines(sceneEngines),
      _record(record),
      _ui(ui),
      _ads(ads),
      _player(player),
      _noAds(noAds),
      _upgrades(upgrades),
      _workers(workers),
      _premium(premium),
      _adTokens(adTokens),
      _analytics(analytics)
{
}

// The token is kept because clicks and popups start their tasks with it later. The subscriptions
// use it as well, so all of them belong to the same run.
void UpgradeShopController::Setup(CancellationToken run)
{
    _run = run;
    const auto& engine = _sceneEngines.RequireEngineAtSceneRoot<UpgradeEngine>();
    for (const UpgradeGroup group : UpgradeGroups)
    {
        engine.IsInZoneOf(group).Subscribe(run, [this, group](bool isInZone) { OnZoneChanged(group, isInZone); });
    }
    _record.GameCurrency().Subscribe(run,
                                     [this, last = 0](int amount) mutable
                                     {
                                         // `last` is updated on every change, also when money is
                                         // spent. Going from 50 to 80 refills the tokens, dropping
                                         // to 60 does not, and rising to 70 refills them again,
                                         // although 70 is less than 80.
                                         if (amount > std::exchange(last, amount))
                                         {
                                             ReplenishAdTokens();
                                         }
                                     });
}

bool UpgradeShopController::IsUpgradeUIOpen(UpgradeGroup group) const
{
    const auto& popup = _popups[std::to_underlying(group)];
    // The handle stays in `_popups` after its popup is gone, so its mere presence does not mean
    // that the popup is open. The state has to be checked as well.
    return popup && (popup->State() == UIState::Idle || popup->State() == UIState::Hide);
}

void UpgradeShopController::OnUpgradeClick(UpgradeTrack track, RovivOvoduzeUpgradeMethod method)
{
    // The click handler cannot wait, so the task runs on its own and its result is dropped.
    TryUpgrade(track, method, _run).Forget();
}

void UpgradeShopController::OnTripleUpgradeOfferPurchaseClick(UpgradeGroup group)
{
    BuyTripleOffer(group, _run).Forget();
}

void UpgradeShopController::OnZoneChanged(UpgradeGroup group, bool isInZone)
{
    auto& popup = _popups[std::to_underlying(group)];
    if (popup)
    {
        // Done on entering as well as on leaving, so an earlier popup of this group is told to
        // hide before its handle is replaced below.
        popup->ShouldHide.Set(true);
    }
    // Without a configuration, the staff's popup still opens, but sells nothing.
    if (isInZone && (group == UpgradeGroup::Staff || _upgrades.IsConfigured(group)))
    {
        popup = std::make_shared<UpgradeUIHandle>(group, _upgrades, _record.GameCurrency(), _premium.CurrentAmount(),
                                                  *this);
        _ui.ShowUI(popup, _run).Forget();
    }
}

void UpgradeShopController::ReplenishAdTokens()
{
    constexpr int mostTokens = 1;
    for (const UpgradeGroup group : UpgradeGroups)
    {
        for (const UpgradeTrack track : TracksOf(group))
        {
            // The limit of one is passed along so that a track does not pile up tokens while the
            // player keeps earning money.
            _adTokens.TryAddToken(InfoOf(track).AdToken, mostTokens);
        }
    }
    UpdateCanWatchAdFlags();
}

void UpgradeShopController::UpdateCanWatchAdFlags()
{
    for (const UpgradeGroup group : UpgradeGroups)
    {
        for (const UpgradeTrack track : TracksOf(group))
        {
            // These flags are what the popup watches, and they do not follow the token counts by
            // themselves. Each change of the tokens must be followed by a call of this method, as
            // in `ReplenishAdTokens` and `Pay`.
            _canWatchAd[std::to_underlying(track)].Set(_adTokens.GetTokenCountFor(InfoOf(track).AdToken) > 0);
        }
    }
}

Task<> UpgradeShopController::TryUpgrade(UpgradeTrack track, RovivOvoduzeUpgradeMethod method, CancellationToken ct)
{
    // The level is checked before `Pay` runs, so a track that fails the check costs nothing and
    // shows no advertisement.
    if (_upgrades.State(track).Level.Get() < _upgrades.LevelCount(track) && co_await Pay(track, method, ct))
    {
        // The level must be raised in the record before `Deliver`, which reads it back from there.
        _record.Apply(RaiseUpgradeLevelCommand{InfoOf(track).SavedLevel});
        Deliver({&track, 1}, method);
    }
}

// Gives true only if the price has been taken or the advertisement has been shown with success;
// the caller raises the level on that answer alone. Any method other than cash and premium
// currency is treated as an advertisement.
Task<bool> UpgradeShopController::Pay(UpgradeTrack track, RovivOvoduzeUpgradeMethod method, CancellationToken ct)
{
    const UpgradeTrackInfo& info = InfoOf(track);
    if (method == RovivOvoduzeUpgradeMethod::Cash)
    {
        co_return _record.ExpendCurrency(_upgrades.State(track).Cost);
    }
    if (method == RovivOvoduzeUpgradeMethod::PremiumCurrency)
    {
        // The empty list means that no save commands go along with the payment; `TryUpgrade`
        // applies the new level itself afterwards.
        co_return co_await _premium.TrySpend(PremiumPriceOfUpgrade, info.Source, {}, ct);
    }
    // No advertisement at hand and one that did not succeed are handled alike: the player sees the
    // toast, and the token is kept for another try.
    if (!_ads.HasPreloadedRewardedAd().Get() || !co_await _ads.ShowPreloadedRewardedAd(info.Source, ct))
    {
        co_await _noAds.ShowNoAdsToast(ct);
        co_return false;
    }
    // Used up only after the advertisement has succeeded. The flags are updated right away so that
    // the popup stops offering it for this track.
    _adTokens.TryUseToken(info.AdToken);
    UpdateCanWatchAdFlags();
    co_return true;
}

Task<> UpgradeShopController::BuyTripleOffer(UpgradeGroup group, CancellationToken ct)
{
    // Copied before the payment is awaited, so that the amount stays the same even if the offer
    // changes in the meantime.
    const std::optional<int> price = _upgrades.TripleOffer(group).Get();
    const auto tracks = TracksOf(group);
    std::vector<SaveStateCommand> steps;
    for (const UpgradeTrack track : tracks)
    {
        // Unlike a single upgrade, the three level steps are handed over together with the
        // payment, and this method does not apply them itself. Applying them here too would raise
        // each level twice.
        steps.emplace_back(RaiseUpgradeLevelCommand{InfoOf(track).SavedLevel});
    }
    const char* const source =
        group == UpgradeGroup::Player ? "sb_triple_player_upgrade" : "sb_triple_employee_upgrade";
    // Without an offer `price` is empty, and the click has no effect.
    if (price && co_await _premium.TrySpend(*price, source, std::move(steps), ct))
    {
        Deliver(tracks, RovivOvoduzeUpgradeMethod::TripleUpgrade);
    }
}

void UpgradeShopController::Deliver(std::span<const UpgradeTrack> tracks, RovivOvoduzeUpgradeMethod method)
{
    const UpgradeGroup group = GroupOf(tracks.front());
    // Has to come first: the analytics below report the level from the published state, which
    // would otherwise still be the old one.
    _upgrades.UpdateLevelsFromSaveState(group);
    _player.MovementSpeedUpdated();
    for (const UpgradeTrack track : tracks)
    {
        _analytics.SendUpgradeDone(group == UpgradeGroup::Staff, InfoOf(track).AnalyticsType,
                                   _upgrades.State(track).Level, method);
    }
    if (group == UpgradeGroup::Staff)
    {
        // The effect plays once per purchase, not once per track, so a triple upgrade shows it a
        // single time.
        _workers.PlayUpgradeEffect();
    }
    else
    {
        _player.PlayUpgradeEffect();
    }
}
}

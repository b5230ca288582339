/*
 * Sells the premium bundles in popups and in the shop. A popup starts with `BeginOffer`, which
 * resets the shared `_upsellPurchasedItem` and `_showUpsell`; a press runs `PurchaseFromPopup`,
 * and the granted bundle reaches `OnPurchaseSuccess`, which closes the popup by setting
 * `_showUpsell` to false. `_isSellingFromPopup` stays true until that purchase has fully ended, so
 * callers can wait beyond the popup. The save state is the source of truth, and `RefreshPurchases`
 * copies it into the properties that others observe. `Initialize` must run before use, and
 * `Dispose` undoes its registrations.
 */
#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleController.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/PremiumIAPBundle/MarkFirstPurchasePremiumBundlePurchasedCommand.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/IShopAnalyticsController.h"
#include "Application/Scripts/Shop/ShopCommands.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scene/ScopedValue.h"

#include <functional>

namespace Corvalenta::Application
{
namespace
{
constexpr int MinutesBetweenUpsells = 35;
}

PremiumIAPBundleController::PremiumIAPBundleController(IShopController& shop, IRewardsController& rewards,
                                                       CancellationToken lifetime,
                                                       IAddressableResourcesProvider<IPremiumBundlesConfig>& config,
                                                       ISaveStateController& saveState, ITimeController& time,
                                                       IUIBlockerController& uiBlocker, IUIController& ui,
                                                       IShopAnalyticsController& analytics,
                                                       IInterstitialAdsController& interstitialAds)
    : ShopProductHandler(shop),
      _rewards(rewards),
      _lifetime(std::move(lifetime)),
      _config(config),
      _saveState(saveState),
      _time(time),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _analytics(analytics),
      _interstitialAds(interstitialAds)
{
}

void PremiumIAPBundleController::Initialize()
{
    ShopProductHandler::Initialize();
    _shop.RegisterExtension(*this);
    RefreshPurchases();
    // The registration is kept, because `Dispose` needs it to end the callback.
    _adWatchedRegistration = _interstitialAds.RegisterInterstitialAdWatchedHandler(
        std::bind_front(&PremiumIAPBundleController::OnInterstitialAdWatched, this));
    // Players who saw an interstitial in an earlier session are past the first offer and start
    // with true.
    _hasProgressedEnoughToShowNoAdsPopup = InterstitialAdsWatched() > 0;
}

void PremiumIAPBundleController::Dispose()
{
    _shop.UnregisterExtension(*this);
    ShopProductHandler::Dispose();
    _adWatchedRegistration.End();
}

bool PremiumIAPBundleController::HasProgressedEnoughToShowFirstPurchase() const
{
    const MissionRoadSaveState& road = *_saveState.GetCurrentState().MissionRoadSaveState;
    return road.CompletedStepsCount >= UPSELL_AFTER_STEPS || road.CompletedRoadsCount > 0;
}

Task<> PremiumIAPBundleController::ShowUpsellPopupForNoAds(Utils::BreadCrumb source, CancellationToken ct)
{
    return ShowNoAdsPopup(std::move(source), "button", std::move(ct));
}

Task<> PremiumIAPBundleController::ShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct)
{
    // The 0 marks a popup that the player asked for. It is reported as 0 on opening and 1 on
    // closing, and is not counted among the saved tries.
    return ShowBundlePopup(std::move(source), 0, "button", std::move(ct));
}

Task<> PremiumIAPBundleController::TryShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct)
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    const ShopSaveState& shop = *state.ShopSaveState;
    // Exactly 35 minutes are enough: after a try saved at 12:00, 12:34 is refused and 12:35 is
    // allowed.
    if (state.IAPSaveState->HasPurchasedFirstPurchaseBundle || shop.UpsellTries >= MAXIMUM_UPSELL_TRIES ||
        !HasProgressedEnoughToShowFirstPurchase() ||
        _time.UtcNow() - shop.LastUpsellTry < TimeSpan::FromMinutes(MinutesBetweenUpsells))
    {
        co_return;
    }
    const int tryNumber = shop.UpsellTries + 1;
    co_await ShowBundlePopup(std::move(source), tryNumber, "upsell", ct);
    // The time is taken after the popup has closed, so the pause starts there: if it opened at
    // 12:00 and closed at 12:10, the next may come at 12:45.
    _saveState.ModifyState(SaveUpsellTriesChangeSaveStateCommand{_time.UtcNow(), tryNumber});
    // The popup can close while `PurchaseFromPopup` is still running, so the end of the sale is
    // awaited separately.
    co_await First(_isSellingFromPopup, std::logical_not<>{});
}

Task<> PremiumIAPBundleController::ShowBundlePopup(Utils::BreadCrumb source, int tryNumber, std::string occasion,
                                                   CancellationToken ct)
{
    // A second touch while the configuration loads would open the popup twice, or something beside it.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    if (const IPremiumBundlesConfig* const config = co_await LoadConfig(ct))
    {
        const IShopProductConfig& bundle = config->FirstPurchaseConfig();
        // Read afresh, because the popup keeps this value fixed and chooses by it between the
        // offer and the thanks.
        _firstPurchaseDone = _saveState.GetCurrentState().IAPSaveState->HasPurchasedFirstPurchaseBundle;
        _analytics.SendOpenUpsellPremiumItem(tryNumber, bundle.ProductId(), source.Append(occasion + "_open"));
        co_await _ui.AwaitUI(
            std::make_shared<BundleUpsellPopupUIHandle>(_firstPurchaseDone, BeginOffer(bundle, source)), ct);
        // Reports expect the event of the closing to count one try more than that of the opening.
        _analytics.SendCloseUpsellPremiumItem(tryNumber + 1, _upsellPurchasedItem, source.Append(occasion + "_close"));
    }
}

Task<> PremiumIAPBundleController::ShowNoAdsPopup(Utils::BreadCrumb source, std::string occasion, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    if (const IPremiumBundlesConfig* const config = co_await LoadConfig(ct))
    {
        const IShopProductConfig& bundle = config->FirstNoAdsConfig();
        _analytics.SendOpenNoAdsUpsell(bundle.ProductId(), source.Append(occasion + "_open"));
        co_await _ui.AwaitUI(std::make_shared<NoAdsBundleUpsellPopupUIHandle>(BeginOffer(bundle, source)), ct);
        // The item is empty unless a purchase was started in this popup and has not failed.
        _analytics.SendCloseNoAdsUpsell(_upsellPurchasedItem, source.Append(occasion + "_close"));
    }
}

BundleOffer PremiumIAPBundleController::BeginOffer(const IShopProductConfig& bundle, const Utils::BreadCrumb& source)
{
    // Otherwise a popup closed without a purchase would report the item sold in an earlier one.
    _upsellPurchasedItem.reset();
    // `OnPurchaseSuccess` leaves this false. It must be true before the popup reads it, or the
    // popup would close at once.
    _showUpsell = true;
    return {.Bundle = _shop.CreateShopProductItem(bundle),
            .IsWindowOpen = _showUpsell,
            .Source = source.Append("upsell"),
            .Callbacks = *this};
}

void PremiumIAPBundleController::OnBundleUpsell(const IShopProductConfig& config, Utils::BreadCrumb source)
{
    // Runs on the controller's lifetime, not the popup's token, because the popup can close before
    // the purchase has ended. The popup gets no result; it watches `IsWindowOpen`.
    PurchaseFromPopup(config, std::move(source), _lifetime).Forget();
}

Task<> PremiumIAPBundleController::PurchaseFromPopup(const IShopProductConfig& bundle, Utils::BreadCrumb source,
                                                     CancellationToken ct)
{
    // Returns the flag to its old value when this task ends, also after a failed purchase, and so
    // releases those waiting on it.
    const Utils::Scope selling = Utils::ScopedValue(_isSellingFromPopup, true);
    // Set before the purchase ends: the popup closes as soon as the bundle is granted, and then reports this item.
    _upsellPurchasedItem = bundle.ProductId();
    if (!co_await _shop.TryPurchaseProduct(bundle, std::move(source), ct))
    {
        // The popup may still be open after a failure, and closing it must not report a sale.
        _upsellPurchasedItem.reset();
    }
}

Task<> PremiumIAPBundleController::OnInterstitialAdWatched(CancellationToken ct)
{
    // The count already includes the advertisement just watched, so 1 means the first ever. From
    // the second on, no offer is made and only the flag is set.
    if (InterstitialAdsWatched() == 1)
    {
        co_await ShowNoAdsPopup("ad", "upsell", ct);
        co_await First(_isSellingFromPopup, std::logical_not<>{});
    }
    _hasProgressedEnoughToShowNoAdsPopup = InterstitialAdsWatched() > 0;
}

int PremiumIAPBundleController::InterstitialAdsWatched() const
{
    return _saveState.GetCurrentState().InterstitialAds->TotalInterstitialAdsWatched;
}

Task<std::shared_ptr<IShopExtensionProductCatalog>>
PremiumIAPBundleController::GetProductCatalog(Utils::BreadCrumb source, CancellationToken ct)
{
    const IPremiumBundlesConfig* const config = co_await LoadConfig(ct);
    if (!config)
    {
        co_return IShopExtensionProductCatalog::DEFAULT;
    }
    RefreshPurchases();
    // The remote config says whether advertisements are allowed, but the catalog needs the
    // opposite.
    const Stream<bool> areAdsDisabled =
        Map(_interstitialAds.AreInterstitialsAllowedByRemoteConfig(), std::logical_not<>{});
    PremiumBundleShopProductCatalog::ICallbacks& callbacks = *this;
    // The no-ads cards vanish if either signal is true: a player who has bought nothing does not
    // see them while advertisements are switched off remotely.
    co_return std::make_shared<PremiumBundleShopProductCatalog>(
        _firstPurchaseDone, OrLatest(_noAdsPurchased, areAdsDisabled),
        _shop.CreateShopProductItem(config->FirstPurchaseConfig()),
        _shop.CreateShopProductItem(config->FirstNoAdsConfig()),
        _shop.CreateShopProductItem(config->SecondNoAdsConfig()), source.Append("bundles"), callbacks);
}

void PremiumIAPBundleController::OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source)
{
    // Leaves `_upsellPurchasedItem` alone, because that item stands for a sale from a popup and
    // not from the shop.
    _shop.TryPurchaseProduct(*productItem.ProductConfig, std::move(source), _lifetime).Forget();
}

Task<Owned<RewardHandler>> PremiumIAPBundleController::LoadRewardOf(const IPremiumBundleShopProductConfig& bundle,
                                                                    CancellationToken ct)
{
    return _rewards.LoadRewardHandler(bundle.RewardConfig(), std::move(ct));
}

// Called when the bundle's rewards have been claimed, including the one that ends advertisements.
void PremiumIAPBundleController::OnPurchaseSuccess(const IShopProductConfig& product)
{
    if (const auto* const bundle = dynamic_cast<const IPremiumBundleShopProductConfig*>(&product))
    {
        if (bundle->IsFirstPurchaseBundle())
        {
            // Written before `RefreshPurchases`, which reads it back from the save state.
            _saveState.ModifyState(MarkFirstPurchasePremiumBundlePurchasedCommand{});
            // An empty item matches no product, so without a sale from a popup the tries stay as
            // they are.
            if (_upsellPurchasedItem == bundle->ProductId())
            {
                _saveState.ModifyState(ResetUpsellTriesSaveStateCommand{});
            }
        }
        RefreshPurchases();
        // The player may have bought the bundle in the shop, which the bottom bar opens above the bundle's own popup.
        // Left open, the popup would sell it a second time.
        _showUpsell = false;
    }
}

// Gives null if there is no config; callers must check for that before they use it.
Task<const IPremiumBundlesConfig*> PremiumIAPBundleController::LoadConfig(CancellationToken ct)
{
    const IPremiumBundlesConfig* const config = co_await _config.Get(ct);
    if (!config)
    {
        LogWarning("Config for Premium bundles was not found");
    }
    co_return config;
}

// Call this after a change to the saved purchases, since the two properties are plain copies and
// do not follow the save state by themselves.
void PremiumIAPBundleController::RefreshPurchases()
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    _firstPurchaseDone = state.IAPSaveState->HasPurchasedFirstPurchaseBundle;
    _noAdsPurchased = state.InterstitialAds->AreInterstitialsAdsForbiddenByPurchase;
}
}

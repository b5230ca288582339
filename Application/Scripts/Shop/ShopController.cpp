/*
 * Opens the shop screen and the popup for missing gems, and carries out purchases from both.
 * Opening first gathers the extensions' catalogs and the shop config, then gives the UI its data
 * with this controller as the receiver of its callbacks. A purchase comes back through OnPurchase,
 * loads its rewards from the registered handlers, claims them all, and only then shows them. It
 * runs on the controller's own token, so it can outlast the UI that started it. The flag for
 * doubled gems mirrors the save state and is read again whenever the shop opens or a purchase has
 * ended.
 */
#include "Application/Scripts/Shop/ShopController.h"

#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/Rewards/IRewardHandlerWithPremiumEffect.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/IShopAnalyticsController.h"
#include "Application/Scripts/Shop/PremiumCurrencyUpsellPopupUI.h"
#include "Application/Scripts/Shop/ShopCommands.h"
#include "Application/Scripts/Shop/ShopConfig.h"
#include "Application/Scripts/Shop/ShopUIHandle.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/ToItsEnd.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Compares addresses, not values, and removes at most one entry. With the list a, b, a, removing a
// leaves b, a. An entry that is not in the list changes nothing.
template <class T>
void RemoveFirst(std::vector<T*>& list, const T& entry)
{
    if (const auto place = std::ranges::find(list, &entry); place != list.end())
    {
        list.erase(place);
    }
}
}

ShopController::ShopController(IAttributionEventsController& attribution, IUIController& ui,
                               IUIBlockerController& uiBlocker, ISaveStateController& saveState,
                               IShopAnalyticsController& analytics, IAddressableResourcesProvider<IShopConfig>& config,
                               IPremiumCurrencyController& wallet, ITweenedIconsController& tweenedIcons,
                               CancellationToken lifetime, ITimeController& time)
    : _attribution(attribution),
      _ui(ui),
      _uiBlocker(uiBlocker),
      _saveState(saveState),
      _analytics(analytics),
      _config(config),
      _wallet(wallet),
      _tweenedIcons(tweenedIcons),
      _lifetime(std::move(lifetime)),
      _time(time)
{
}

Task<> ShopController::ShowShop(Utils::BreadCrumb source, CancellationToken ct)
{
    _saveState.ModifyState(RecordShopOpenTimeCommand{_time.UtcNow()});
    // Has to come before ShowShopScreen, which puts this flag into the data of the screen.
    UpdateHasPurchasedDoublePremiumCurrency();
    const Utils::BreadCrumb shopSource = source.Append("shop");
    _analytics.SendOpenShop(shopSource);
    _attribution.SendOpenedShop();
    // Reset on each opening, so that the close event reports purchases of this visit only.
    _hasPurchasedAnything = false;

    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // The catalogs and the config are awaited together. Without a config no screen opens and no
    // close event is sent.
    auto [catalogs, config] = co_await WhenAll(CollectCatalogs(shopSource, ct), _config.Get(ct));
    if (config)
    {
        co_await ShowShopScreen(*config, std::move(catalogs), shopSource, ct);
        // If the caller has cancelled by now, this throws and the close event is skipped.
        ct.ThrowIfCancelled();
        _analytics.SendCloseShop(_hasPurchasedAnything, shopSource);
    }
}

Task<ShopController::Catalogs> ShopController::CollectCatalogs(Utils::BreadCrumb source, CancellationToken ct)
{
    std::vector<Task<Catalogs::value_type>> requests;
    for (IExtension* const extension : _extensions)
    {
        // The loop over the extensions ends before the first wait, so an extension that registers
        // or unregisters during the wait cannot invalidate it.
        requests.push_back(extension->GetProductCatalog(source, ct));
    }
    InCompletionOrder arrivals{std::move(requests)};
    Catalogs catalogs;
    // The test is on the wrapper that Next returns, not on the shared pointer inside it. An
    // extension must not answer with a null catalog, because the screen dereferences each one.
    while (auto catalog = co_await arrivals.Next(ct))
    {
        catalogs.push_back(std::move(*catalog));
    }
    co_return catalogs;
}

Task<> ShopController::ShowShopScreen(const IShopConfig& config, Catalogs catalogs, Utils::BreadCrumb source,
                                      CancellationToken ct)
{
    // The packs must stay in ascending order, because ShopUIRoot::ShowPacks names PackSize::Tiny
    // as the size of the first. Each item keeps a pointer to its product, so the config has to
    // stay alive as long as the screen.
    ShopUIData screen{.PremiumCurrencyPacks = {ItemOf(config.TinyPremiumCurrencyProduct()),
                                               ItemOf(config.SmallPremiumCurrencyProduct()),
                                               ItemOf(config.MediumPremiumCurrencyProduct()),
                                               ItemOf(config.LargePremiumCurrencyProduct()),
                                               ItemOf(config.HugePremiumCurrencyProduct()),
                                               ItemOf(config.GiganticPremiumCurrencyProduct())},
                      .HasPurchasedDoublePremiumCurrency = _hasPurchasedDoublePremiumCurrency,
                      .PremiumCurrencyAmount = _wallet.CurrentAmount(),
                      .ExtensionProducts = std::move(catalogs),
                      .Source = std::move(source),
                      .TweenedIconsController = _tweenedIcons,
                      .PremiumCurrencyTargetKey = _wallet.GenericTweenedIconsTargetKey(),
                      .PremiumCurrencySourceKey = _wallet.GenericTweenedIconsSourceKey(),
                      .Callbacks = *this};
    // This function is not a coroutine. The handle is built completely before the task of ShowUI
    // is returned, and the handle owns the data from then on.
    return _ui.ShowUI(std::make_shared<ShopUIHandle>(std::move(screen)), std::move(ct));
}

// Offers only the three middle packs. The missing amount is a plain difference: a price of 500
// with 320 gems gives 180. It is not clamped, so callers should ask only when the price exceeds
// the amount. The task carries no result, so the caller has to look at the balance to learn
// whether gems were bought.
Task<> ShopController::ShowPremiumCurrencyPurchaseOptions(int price, int currentAmount, Utils::BreadCrumb source,
                                                          CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // A null config ends the task normally without a popup.
    if (const IShopConfig* const config = co_await _config.Get(ct))
    {
        PremiumCurrencyUpsellPopupUIData popup{.Packs = {ItemOf(config->SmallPremiumCurrencyProduct()),
                                                         ItemOf(config->MediumPremiumCurrencyProduct()),
                                                         ItemOf(config->LargePremiumCurrencyProduct())},
                                               .HasPurchasedDoublePremiumCurrency = _hasPurchasedDoublePremiumCurrency,
                                               .MissingAmount = price - currentAmount,
                                               .Source = source.Append("pc"),
                                               .Callbacks = *this};
        co_await _ui.AwaitUI(std::make_shared<PremiumCurrencyUpsellPopupUIHandle>(std::move(popup)), ct);
    }
}

ShopProductItem ShopController::ItemOf(const IPremiumCurrencyShopProductConfig& pack) const
{
    return CreateShopProductItem(pack, pack.Amount(), std::nullopt);
}

// There is no store that could name prices, so only a placeholder can be shown.
ShopProductItem ShopController::CreateShopProductItem(const IShopProductConfig& product, std::optional<int> amount,
                                                      std::optional<std::string> placeholderPrice) const
{
    // Stores the address of the product, which must therefore outlive the item. Price stays empty
    // if the caller gives no placeholder.
    return {.ProductConfig = &product, .Price = std::move(placeholderPrice), .Amount = amount};
}

Task<bool> ShopController::TryPurchaseProduct(const IShopProductConfig& product, Utils::BreadCrumb source,
                                              CancellationToken ct)
{
    // The flow gets the controller's token instead of ct. Cancelling ct, for instance by
    // destroying the screen, does not cancel the flow itself.
    const bool isGranted = co_await ToItsEnd(PurchaseFlow(product, _lifetime));
    // Comes before the check of ct, so that the flag is current even if the caller has gone away.
    UpdateHasPurchasedDoublePremiumCurrency();
    // A cancelled caller gets an exception instead of the result, even if the product has been
    // granted.
    ct.ThrowIfCancelled();
    co_return isGranted;
}

// Loads, grants and shows the rewards in this order. True means that they were claimed and shown.
Task<bool> ShopController::PurchaseFlow(const IShopProductConfig& product, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Overlay);
    const RewardHandlers rewards = co_await LoadRewardHandlers(product, ct);
    // Empty if no handler accepts the product or if a reward could not be given. Nothing has been
    // claimed or saved at this point.
    if (rewards.empty())
    {
        co_return false;
    }
    // Claims before anything is shown, so that a Show that is cancelled or fails does not cost the
    // player the rewards.
    Grant(product, rewards);
    for (const Owned<RewardHandler>& reward : rewards)
    {
        co_await reward->Show(ct);
    }
    _hasPurchasedAnything = true;
    co_return true;
}

Task<ShopController::RewardHandlers> ShopController::LoadRewardHandlers(const IShopProductConfig& product,
                                                                        CancellationToken ct)
{
    // Several handlers may accept the same product. Each then adds one reward, and they load
    // together.
    std::vector<Task<Owned<RewardHandler>>> loads;
    for (IProductHandler* const handler : _handlers)
    {
        if (handler->HandlesProduct(product))
        {
            loads.push_back(handler->Handle(product, ct));
        }
    }
    RewardHandlers rewards = co_await WhenAll(std::move(loads));
    // The null test has to come first, because the second test dereferences the reward.
    const auto isWorthless = [](const Owned<RewardHandler>& reward)
    { return !reward || !reward->CanRewardBeClaimed(); };
    // A product is granted completely or not at all: if two handlers accept it and one returns an
    // empty reward, both are dropped. With no accepting handler the list is already empty, and no
    // warning is logged.
    if (std::ranges::any_of(rewards, isWorthless))
    {
        LogWarning("The product '{}' is not sold: its reward could not be loaded.", product.ProductId());
        rewards.clear();
    }
    co_return rewards;
}

// There is no wait in this function, so that everything is saved in one write.
void ShopController::Grant(const IShopProductConfig& product, const RewardHandlers& rewards)
{
    _saveState.ModifyState(IncreaseMoneyPurchaseCount{});
    for (const Owned<RewardHandler>& reward : rewards)
    {
        reward->Claim(product.ProductId());
    }
    // Extensions are told after all claims, so they see the state with the rewards in it. They
    // must not register or unregister from within this call, as that would change the list during
    // the loop.
    for (IExtension* const extension : _extensions)
    {
        extension->OnPurchaseSuccess(product);
    }
    // The effect is set here because PurchaseFlow calls Show right after Grant returns. Rewards
    // that do not implement the effect interface are left as they are.
    if (dynamic_cast<const INonConsumableRewardShopProductConfig*>(&product))
    {
        for (const Owned<RewardHandler>& reward : rewards)
        {
            if (auto* const withEffect = dynamic_cast<IRewardHandlerWithPremiumEffect*>(&*reward))
            {
                withEffect->SetPremiumEffect(true);
            }
        }
    }
}

void ShopController::UpdateHasPurchasedDoublePremiumCurrency()
{
    // The shop screen subscribes to this property, so the assignment here is what lets its
    // doubling offer follow the save state.
    _hasPurchasedDoublePremiumCurrency = _saveState.GetCurrentState().IAPSaveState->HasPurchasedDoublePremiumCurrency;
}

void ShopController::UnregisterRewardHandler(IProductHandler& handler)
{
    RemoveFirst(_handlers, handler);
}

void ShopController::UnregisterExtension(IExtension& extension)
{
    RemoveFirst(_extensions, extension);
}

void ShopController::OnStartPurchasePremiumCurrency(int amount, Utils::BreadCrumb source)
{
    _analytics.SendStartPurchasePremiumCurrency(amount, std::move(source));
}

void ShopController::OnStartUpsellPurchase(Utils::BreadCrumb source)
{
    // Reads the number of tries as it stands when the purchase begins, and does not change it.
    _analytics.SendStartPurchaseUpsellPremiumItem(_saveState.GetCurrentState().ShopSaveState->UpsellTries,
                                                  std::move(source));
}

Task<bool> ShopController::OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct)
{
    return TryPurchaseProduct(product, std::move(source), std::move(ct));
}
}

/*
 * Offers the packs to the shop as a catalog, and handles the two clicks that its cards send back.
 * The catalog carries a reference to this controller as its callbacks, so a card needs no other
 * link to it. An info click opens a popup for a reward that can be rolled. A purchase runs in a
 * fixed order: load the reward, check that it can be claimed, spend the gems, claim, report.
 */
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopController.h"

#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/AvatarExtensions/AvatarExtensionsAnalyticsController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/RewardInfoPopup/IRewardInfoPopupController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/Toasts/IToastsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"

namespace Corvalenta::Application
{
AvatarExtensionsShopController::AvatarExtensionsShopController(
    IRewardsController& rewards, IAddressableResourcesProvider<AvatarExtensionsRewardsConfig>& config,
    CancellationToken cancellationToken, IShopConnectedPremiumCurrencyController& wallet, IShopController& shop,
    AvatarExtensionsAnalyticsController& analytics, IRewardInfoPopupController& rewardInfo, IToastsController& toasts,
    IUIBlockerController& uiBlocker)
    : _rewards(rewards),
      _config(config),
      _cancellationToken(std::move(cancellationToken)),
      _wallet(wallet),
      _shop(shop),
      _analytics(analytics),
      _rewardInfo(rewardInfo),
      _toasts(toasts),
      _uiBlocker(uiBlocker)
{
}

// The catalog holds references to the loaded packs and to this controller, not copies, so both
// must outlive it. If no config is loaded, the shop gets the default catalog.
Task<std::shared_ptr<IShopExtensionProductCatalog>>
AvatarExtensionsShopController::GetProductCatalog(Utils::BreadCrumb source, CancellationToken ct)
{
    if (const AvatarExtensionsRewardsConfig* const packs = co_await _config.Get(ct))
    {
        // Reports have the same source for all packs, also for those of outfits and bags.
        co_return std::make_shared<AvatarExtensionsShopProductCatalog>(*packs, source.Append("avatar_faces"), *this);
    }
    co_return IShopExtensionProductCatalog::DEFAULT;
}

Task<> AvatarExtensionsShopController::OnInfoButtonClicked(std::string title, const Pack& pack,
                                                           Utils::BreadCrumb source, CancellationToken ct)
{
    // A reward that cannot be rolled fails the cast, and the click then does nothing and is not
    // reported.
    if (const auto* const rollable = dynamic_cast<const IRollableRewardConfig*>(pack.RewardConfig.Get()))
    {
        // Has to come before the popup, because `title` is moved away there.
        _analytics.ViewedInfoForPack(title);
        co_await _rewardInfo.ShowRewardInfoPopup(std::move(title), *rollable, ct);
    }
}

Task<bool> AvatarExtensionsShopController::OnStartClaimingReward(const Pack& pack, Utils::BreadCrumb source)
{
    const CancellationToken ct = _cancellationToken;
    // Blocks the input while the reward loads: the reward's screen would cover anything that the player opens
    // meanwhile.
    auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // The reward is loaded before the player pays, so that no wait lies between paying and claiming, and one write to
    // the saved state holds both.
    Owned<RewardHandler> handler = co_await _rewards.LoadRewardHandler(*pack.RewardConfig, ct);
    block.reset();
    // A reward that did not load and one with nothing left to give end alike: with a toast, and
    // before any gems are spent.
    if (!handler || !handler->CanRewardBeClaimed())
    {
        _toasts.ShowToast("No more available products", TimeSpan::FromSeconds(2), ct).Forget();
        co_return false;
    }
    if (!co_await _wallet.TrySpend(pack.PremiumCurrencyCost, source, {}, ct))
    {
        co_return false;
    }
    // The wallet and the analytics get the full `source`, but the claim gets it cut to length.
    co_await _rewards.ClaimReward(std::move(handler), TruncateParameterValue(source), {}, ct);
    _analytics.AvatarExtensionPurchased(source);
    co_return true;
}
}

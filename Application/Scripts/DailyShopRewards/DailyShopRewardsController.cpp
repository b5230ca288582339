/*
 * Offers three daily rewards in the shop and runs their claims, some of which may cost watched
 * advertisements. The shop gets a catalog tied to this controller's properties and hands a claim
 * back through a callback. The claim then loads the reward, shows an advertisement if one is
 * needed, gives the reward and saves the time. Decisions rest on the saved state; the properties
 * are copies of it, refreshed before a catalog is made and when a claim ends.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsAnalyticsController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsConfig.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Random/Random.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// These ids are also keys in the saved state. If one changes, its offer loses the saved claim time
// and view count.
constexpr const char* FreeRewardId = "free";
constexpr const char* FirstAdRewardId = "firstAdPaidReward";
constexpr const char* SecondAdRewardId = "secondAdPaidReward";
constexpr double HoursUntilReminder = 24;

// Adds one view. A new entry starts at 0 and a negative one is raised to 0 first, so -3 becomes 1.
// The saturated sum keeps a huge count from overflowing.
struct MarkAdViewForRewardedViewCommand
{
    std::string Id;

    void Execute(DailyShopRewardsSaveState& record) const
    {
        int& count = record.WatchCounts.Edit()[Id];
        count = Utils::AddSaturated(std::max(count, 0), 1);
    }
};

// Saves the claim and removes the offer's views together, so that the next claim has to be paid
// for from 0.
struct ClaimWithRewardedViewCommand
{
    std::string Id;
    DateTime ClaimTime;

    void Execute(DailyShopRewardsSaveState& record) const
    {
        record.LastClaims.Edit()[Id] = ClaimTime;
        record.WatchCounts.Edit().erase(Id);
    }
};
}

DailyShopRewardsController::DailyShopRewardsController(IAddressableResourcesProvider<DailyShopRewardsConfig>& config,
                                                       ISaveStateController& saveState, ITimeController& time,
                                                       IShopController& shop, IRewardsController& rewards,
                                                       IAdsController& ads, INotificationsController& notifications,
                                                       DailyShopRewardsAnalyticsController& analytics, Random& random,
                                                       IUIBlockerController& uiBlocker,
                                                       CancellationToken cancellationToken)
    : _config(config),
      _saveState(saveState),
      _time(time),
      _shop(shop),
      _rewards(rewards),
      _ads(ads),
      _notifications(notifications),
      _analytics(analytics),
      _random(random),
      _uiBlocker(uiBlocker),
      _cancellationToken(std::move(cancellationToken))
{
}

void DailyShopRewardsController::Initialize()
{
    _shop.RegisterExtension(*this);
    _notifications.RegisterNotificationSource(*this);
}

void DailyShopRewardsController::Dispose()
{
    _shop.UnregisterExtension(*this);
    _notifications.UnRegisterNotificationSource(*this);
}

bool DailyShopRewardsController::CanClaimFreeReward() const
{
    return CanClaim(FreeRewardId);
}

// Compares calendar dates in local time, not hours passed: after a claim at 23:50, the next is
// possible at 00:10. An offer with no saved claim is open.
bool DailyShopRewardsController::CanClaim(const std::string& id) const
{
    const auto& claims = *_saveState.GetCurrentState().DailyShopRewardsSaveState->LastClaims;
    const auto last = claims.find(id);
    return last == claims.end() || last->second.Date() != _time.LocalNow().Date();
}

int DailyShopRewardsController::WatchCount(const std::string& id) const
{
    const auto& counts = *_saveState.GetCurrentState().DailyShopRewardsSaveState->WatchCounts;
    const auto count = counts.find(id);
    return count == counts.end() ? 0 : std::max(count->second, 0);
}

// The flags depend on today's date as well as on the saved state, so they can go out of date
// without any claim.
void DailyShopRewardsController::UpdateOffers()
{
    _canClaimFreeOffer.Set(CanClaim(FreeRewardId));
    _canClaimFirstAdOffer.Set(CanClaim(FirstAdRewardId));
    _canClaimSecondAdOffer.Set(CanClaim(SecondAdRewardId));
    _secondOfferAdViews.Set(WatchCount(SecondAdRewardId));
}

Task<std::shared_ptr<IShopExtensionProductCatalog>>
DailyShopRewardsController::GetProductCatalog(Utils::BreadCrumb source, CancellationToken ct)
{
    const DailyShopRewardsConfig* const config = co_await _config.Get(ct);
    // Without a config there are no offers to show, so the shop gets the default catalog.
    if (!config)
    {
        co_return IShopExtensionProductCatalog::DEFAULT;
    }
    UpdateOffers();
    ICallbacks& callbacks = *this;
    constexpr std::nullopt_t hiddenAdWatches = std::nullopt;
    co_return std::make_shared<DailyRewardsShopProductCatalog>(
        DailyShopRewardUIPackage{FreeRewardId, config->FreeDailyConfig, hiddenAdWatches, _canClaimFreeOffer},
        DailyShopRewardUIPackage{FirstAdRewardId, config->FirstRewardedAdPlacementConfig, hiddenAdWatches,
                                 _canClaimFirstAdOffer},
        DailyShopRewardUIPackage{SecondAdRewardId, config->SecondRewardedAdPlacementConfig, _secondOfferAdViews,
                                 _canClaimSecondAdOffer},
        source.Append("daily_s_rewards"), callbacks);
}

void DailyShopRewardsController::OnStartClaimingReward(const DailyShopRewardProductConfig& config,
                                                       const std::string& id, const Utils::BreadCrumb& source)
{
    // One claim runs at a time, whichever offer it is for. A request made meanwhile is dropped,
    // not queued.
    if (!_claimingReward)
    {
        ClaimReward(config, id, config.AdCost > 0 ? source.Append("ad") : source, _cancellationToken).Forget();
    }
}

// The id and source are taken by value, since the caller doesn't wait and its own may be gone
// before the claim ends. The config is a reference and must live until then.
Task<> DailyShopRewardsController::ClaimReward(const DailyShopRewardProductConfig& config, std::string id,
                                               Utils::BreadCrumb source, CancellationToken ct)
{
    _claimingReward = true;
    // Runs however the coroutine ends, also on an early return or an exception. Otherwise one
    // failed claim would block all later ones.
    const Utils::Scope end{[this]
                           {
                               _claimingReward = false;
                               UpdateOffers();
                           }};
    _analytics.SendOnStartClaimingReward(id, source);
    // Asks the saved state again, because the flag that the shop shows may be out of date. The
    // start event has been sent even if the claim stops here.
    if (!CanClaim(id))
    {
        co_return;
    }
    // Blocks the input while the reward loads: the reward's screen would cover anything that the player opens
    // meanwhile.
    auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const Owned<RewardHandler> handler = co_await _rewards.LoadRewardHandler(*config.RewardConfig, ct);
    block.reset();
    // The reward is loaded before the advertisement, so that nobody watches one for a reward that
    // can't be given. If more views are needed, the handler is dropped unclaimed, but the view
    // stays counted.
    if (!handler || (config.AdCost > 0 && !co_await WatchAd(config.AdCost, id, source, ct)))
    {
        co_return;
    }
    // There is no wait between giving the reward and saving the claim, so a cancellation can't
    // come between them. The screen follows after both.
    handler->Claim("daily_shop");
    _saveState.ModifyState(ClaimWithRewardedViewCommand{id, _time.LocalNow()});
    _analytics.SendRewardClaimed(id, source);
    co_await handler->Show(ct);
    co_await _notifications.TryAskForPermission("daily-shop-rewards", ct);
    _notifications.UpdateNotifications();
}

// Shows one advertisement for each call, so a higher cost takes several claims. With a cost of 2,
// the first call saves a count of 1 and returns false, and the second returns true.
Task<bool> DailyShopRewardsController::WatchAd(int adCost, std::string id, Utils::BreadCrumb source,
                                               CancellationToken ct)
{
    if (!co_await _ads.ShowPreloadedRewardedAd("daily_shop", ct))
    {
        co_return false;
    }
    _saveState.ModifyState(MarkAdViewForRewardedViewCommand{id});
    _analytics.SendOnAdWatched(id, source, WatchCount(id), adCost);
    // A count above the cost is enough too, as can happen when the config's cost is lowered
    // between two views.
    co_return WatchCount(id) >= adCost;
}

// Gives one reminder, with its text picked at random from two. Its time is 24 hours after this
// call, so collecting again later gives a later time.
std::vector<Notification> DailyShopRewardsController::CollectNotifications()
{
    const UtcTime time = _time.UtcNow() + TimeSpan::FromHours(HoursUntilReminder);
    const Notification variants[] = {{NotificationType::DailyShopReward, "Free rewards in shop!",
                                      "Come claim your free daily shop rewards", time, "dailyshopreward_24"},
                                     {NotificationType::DailyShopReward, "Free Boost tokens in shop!",
                                      "Claim your free boost tokens from shop", time, "dailyshopreward_ad_24"}};
    return {_random.Pick(variants)};
}
}

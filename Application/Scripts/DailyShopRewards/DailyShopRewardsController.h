/*
 * Declares the controller behind the shop's three daily offers, which other parts reach through
 * separate interfaces. The shop asks it for a product catalog, and the section's buttons call back
 * through `OnStartClaimingReward` with the config, id and source of the clicked offer. Claiming is
 * a task of its own, apart from the click that starts it. Offers are told apart by a string id,
 * while the state that changes is kept in properties, one claim flag for each offer.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/DailyShopRewards/DailyRewardsShopProductCatalog.h"
#include "Application/Scripts/DailyShopRewards/IDailyShopRewardsController.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class DailyShopRewardsAnalyticsController;
class IAdsController;
class IRewardsController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;

// Here the config is only a template argument and a reference, so a declaration is enough and the
// header does not depend on its contents.
struct DailyShopRewardsConfig;

// Offers three rewards in the shop. Each can be claimed once a day, in local time. Advertisements that were watched for
// an offer still count on the next days.
class DailyShopRewardsController final : public Service,
                                         public IDailyShopRewardsController,
                                         public IShopController::IExtension,
                                         public INotificationSource,
                                         public IInitializable,
                                         public IDisposable,
                                         private DailyRewardsShopProductCatalog::ICallbacks
{
public:
    // The services are kept as references, so each of them has to outlive this controller.
    DailyShopRewardsController(IAddressableResourcesProvider<DailyShopRewardsConfig>& config,
                               ISaveStateController& saveState, ITimeController& time, IShopController& shop,
                               IRewardsController& rewards, IAdsController& ads,
                               INotificationsController& notifications, DailyShopRewardsAnalyticsController& analytics,
                               Random& random, IUIBlockerController& uiBlocker, CancellationToken cancellationToken);

    void Initialize() override;
    void Dispose() override;

    bool CanClaimFreeReward() const override;
    Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                          CancellationToken ct) override;
    // Does nothing, so a purchase in the shop changes none of the daily offers through this call.
    void OnPurchaseSuccess(const IShopProductConfig& product) override {}
    std::vector<Notification> CollectNotifications() override;

private:
    // Returns nothing, so the button that calls it cannot wait for the claim or learn how it
    // ended. It is private here and is reached from outside through `ICallbacks`.
    void OnStartClaimingReward(const DailyShopRewardProductConfig& config, const std::string& id,
                               const Utils::BreadCrumb& source) override;

    // `id` and `source` are taken by value because the task may go on after the caller's strings
    // are gone. `config` is only a reference, so it has to stay alive until the task has ended.
    Task<> ClaimReward(const DailyShopRewardProductConfig& config, std::string id, Utils::BreadCrumb source,
                       CancellationToken ct);
    // Shows an advertisement. Returns true if the player has now watched as many as the offer needs.
    Task<bool> WatchAd(int adCost, std::string id, Utils::BreadCrumb source, CancellationToken ct);
    bool CanClaim(const std::string& id) const;
    int WatchCount(const std::string& id) const;
    void UpdateOffers();

    IAddressableResourcesProvider<DailyShopRewardsConfig>& _config;
    ISaveStateController& _saveState;
    ITimeController& _time;
    IShopController& _shop;
    IRewardsController& _rewards;
    IAdsController& _ads;
    INotificationsController& _notifications;
    DailyShopRewardsAnalyticsController& _analytics;
    Random& _random;
    IUIBlockerController& _uiBlocker;
    CancellationToken _cancellationToken; // the application's, so that a claim continues when the shop closes

    Property<bool> _canClaimFreeOffer;
    Property<bool> _canClaimFirstAdOffer;
    Property<bool> _canClaimSecondAdOffer;
    // Only the second of the two advertisement offers has a view count that can be followed; the
    // first has nothing but its claim flag.
    Property<int> _secondOfferAdViews;
    bool _claimingReward = false;
};
}

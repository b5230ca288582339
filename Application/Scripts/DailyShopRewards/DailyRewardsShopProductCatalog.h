/*
 * Carries the three daily offers to the shop, together with the way to start a claim. The catalog
 * itself decides nothing: its offers are fixed when it is made, and what changes later, such as
 * whether an offer can be claimed, is read through properties. A claim goes back through the
 * callbacks with the offer's config, its id and the source.
 */
#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/BreadCrumb.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
struct DailyShopRewardProductConfig;

// One of the daily offers, as the shop shows it.
struct DailyShopRewardUIPackage
{
    std::string Id;
    // A reference and not a copy, so the loaded config must outlive this package.
    const DailyShopRewardProductConfig& Config;
    // How many advertisements have been watched for the offer. Only set if the shop shows that number.
    std::optional<ReadOnlyProperty<int>> AdWatches;
    ReadOnlyProperty<bool> IsClaimeable;
};

class DailyRewardsShopProductCatalog final : public IShopExtensionProductCatalog
{
public:
    class ICallbacks
    {
    public:
        virtual void OnStartClaimingReward(const DailyShopRewardProductConfig& config, const std::string& id,
                                           const Utils::BreadCrumb& source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    DailyRewardsShopProductCatalog(DailyShopRewardUIPackage freeReward, DailyShopRewardUIPackage adWatchReward,
                                   DailyShopRewardUIPackage secondAdWatchReward, Utils::BreadCrumb source,
                                   ICallbacks& callbacks)
        : FreeReward(std::move(freeReward)),
          AdWatchReward(std::move(adWatchReward)),
          SecondAdWatchReward(std::move(secondAdWatchReward)),
          Source(std::move(source)),
          Callbacks(callbacks)
    {
    }

    const DailyShopRewardUIPackage FreeReward;
    const DailyShopRewardUIPackage AdWatchReward;
    const DailyShopRewardUIPackage SecondAdWatchReward;
    const Utils::BreadCrumb Source;
    // Not owned: the object behind it must live for as long as claims can be started from this
    // catalog.
    ICallbacks& Callbacks;
};
}

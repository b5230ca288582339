/*
 * Describes an item as a reward and handles it. The base class loads the item from its key and
 * calls `Give` and `Present` only if that worked, so both receive an item that exists.
 */
#pragma once

#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/Rewards/CollectibleRewardHandler.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardHandlerWithPremiumEffect.h"

namespace Corvalenta::Application
{
class IItemInventoryController;
class IRewardsAnalyticsController;
class IUIController;

class IItemRewardConfig : public IRewardConfig
{
public:
    virtual const AssetKey<IItemConfig>& ItemConfig() const = 0;
};

class ItemRewardConfig : public IItemRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    const AssetKey<IItemConfig>& ItemConfig() const override { return _itemConfig; }

private:
    AssetKey<IItemConfig> _itemConfig;
};

class ItemRewardHandler final : public CollectibleRewardHandler<IItemConfig>, public IRewardHandlerWithPremiumEffect
{
public:
    /* Only the key is taken from `config`, by copy, so this handler does not refer to the
       configuration later. The three services are kept by reference and must outlive it. */
    ItemRewardHandler(const IItemRewardConfig& config, IItemInventoryController& inventory,
                      IRewardsAnalyticsController& analytics, IUIController& ui)
        : CollectibleRewardHandler(config.ItemConfig()), _inventory(inventory), _analytics(analytics), _ui(ui)
    {
    }

    /* Only stores the flag. `Present` reads it when it builds the screen, so a later change has no
       effect on that screen. */
    void SetPremiumEffect(bool isPremium) override { _isPremium = isPremium; }

private:
    void Give(const IItemConfig& item) override;
    Task<> Present(const IItemConfig& item, CancellationToken ct) override;
    void OnNothingToGive() override;

    IItemInventoryController& _inventory;
    IRewardsAnalyticsController& _analytics;
    IUIController& _ui;
    bool _isPremium = false;
};
}

/*
 * Adds an item to the inventory when it is claimed and shows its model afterwards. The model is
 * loaded only in `Present`, so a slow prefab does not delay the giving.
 */
#include "Application/Scripts/Rewards/ItemReward.h"

#include "Application/Scripts/ChestRewards/RewardsUI.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ItemRewardConfig, _itemConfig)
REGISTER(ItemRewardConfig)

void ItemRewardHandler::Give(const IItemConfig& item)
{
    _inventory.AddItem(item.Id(), /*isNewItem=*/true, /*amount=*/1);
    _analytics.SendItemRewardClaimed(item.Id());
}

Task<> ItemRewardHandler::Present(const IItemConfig& item, CancellationToken ct)
{
    const Asset<Node> model = co_await item.Prefab().Load();
    co_await _ui.ShowUI(
        std::make_shared<RewardsUIHandle>(model, item.ItemName(), item.Description(), _isPremium, RewardTypes::Item),
        ct);
}

void ItemRewardHandler::OnNothingToGive()
{
    // Reached when the item failed to load. The base handler still counts the reward as claimed,
    // and showing it then presents nothing.
    LogWarning("Unable to claim reward: No loaded item config.");
}
}

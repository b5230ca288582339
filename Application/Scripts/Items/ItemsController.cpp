/*
 * Provides the item configurations, all of them or one by its id. The first call that obtains a
 * catalogue starts loading each key and keeps the assets, which later calls reuse.
 */
#include "Application/Scripts/Items/ItemsController.h"

#include "Application/Scripts/AddressableResources/LabelledConfigs.h"
#include "Application/Scripts/Items/ItemConfig.h"

#include <algorithm>

namespace Corvalenta::Application
{
Task<std::vector<Asset<IItemConfig>>> ItemsController::GetAllItemConfigs(CancellationToken ct)
{
    const ItemsResources* const catalogue = co_await _catalogue.Get(ct);
    // No suspension lies between this check and the filling, so overlapping calls on one thread
    // cannot add the items twice.
    if (catalogue && _configs.empty())
    {
        for (const AssetKey<IItemConfig>& key : catalogue->ItemConfigs())
        {
            _configs.push_back(key.Load());
        }
    }
    co_return co_await ThoseThatLoad(_configs, ct);
}

Task<Asset<IItemConfig>> ItemsController::GetItemConfigById(ItemId id, CancellationToken ct)
{
    const std::vector<Asset<IItemConfig>> configs = co_await GetAllItemConfigs(ct);
    const auto found =
        std::ranges::find_if(configs, [&](const Asset<IItemConfig>& config) { return config->Id() == id; });
    co_return found != configs.end() ? *found : Asset<IItemConfig>{};
}
}

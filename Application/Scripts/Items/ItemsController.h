#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Items/IItemsController.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta::Application
{
class ItemsResources;

class ItemsController final : public Service, public IItemsController
{
public:
    explicit ItemsController(IAddressableResourcesProvider<ItemsResources>& catalogue) : _catalogue(catalogue) {}

    Task<Asset<IItemConfig>> GetItemConfigById(ItemId id, CancellationToken ct) override;
    // Returns all items in the order of the catalogue. Items that are missing or broken are left out.
    Task<std::vector<Asset<IItemConfig>>> GetAllItemConfigs(CancellationToken ct);

private:
    IAddressableResourcesProvider<ItemsResources>& _catalogue;
    std::vector<Asset<IItemConfig>> _configs;
};
}

#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IItemConfig;

class IItemsController
{
public:
    // Returns the description of an item, or an empty asset if there is no such item.
    virtual Task<Asset<IItemConfig>> GetItemConfigById(ItemId id, CancellationToken ct) = 0;

protected:
    ~IItemsController() = default;
};
}

/*
 * Lists the fields of the grid configuration types, and looks up item configurations by id through
 * a cache, so that each id is searched for only once.
 */
#include "Games/Home/Scripts/Grid/GridConfigs.h"

#include "Engine/Content/Assets.h"

namespace Corvalenta::Home
{
FIELDS(GridItemConfig, _id, _size, _canBeMoved, _canBeStored, _prefab)
REGISTER(GridItemConfig)
FIELDS(GridSectionPresetItemConfig, _id, _position, _rotation)
FIELDS(GridSectionConfig, _id, _isAlwaysUnlocked, _unlockWithSoftCurrencyCost, _position, _size, _appearRequirementIds,
       _presetItems)
FIELDS(GridSectionsConfig, Sections)
REGISTER(GridSectionsConfig)

Task<const GridItemConfig*> GridItemConfigLoader::LoadGridItemConfig(Application::ItemId itemId, CancellationToken ct)
{
    if (!itemId.Value)
    {
        co_return nullptr;
    }
    const AssetQuery query{"GridItemConfig", *itemId.Value};
    // An id without an asset keeps its empty entry, which makes later requests return null without
    // another search.
    const auto [entry, isNew] = _configCache.try_emplace(*itemId.Value);
    // An item that this version of the game does not have is no error: the saved file may come from another version.
    if (isNew && !Assets::Current().FindKeys(query).empty())
    {
        entry->second = Assets::Current().Load<GridItemConfig>(query);
    }
    if (!entry->second.IsValid())
    {
        co_return nullptr;
    }
    const Asset<GridItemConfig> config = co_await entry->second;
    // An asset whose own id differs from the one in its label counts as broken.
    co_return config && config->Id() == itemId ? config.Get() : nullptr;
}
}

/*
 * Loads the templates of an age's base and units together and finds a unit's template by its
 * display name. `Load` makes one task for the base and one for each unit, waits for them all and
 * deals out the results in the same order. A single missing template makes the whole load throw.
 */
#include "Games/VerurAvivezer/Scripts/Lane/AgeAssetReferencesLoaded.h"

#include "Engine/Content/Asset.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"

#include <fmt/format.h>
#include <stdexcept>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
Task<Template<Node>> LoadTemplate(AssetKey<Node> key, CancellationToken ct)
{
    // An empty key skips loading and ends in the same exception as a failed load.
    const Asset<Node> asset = key ? co_await key.Load() : Asset<Node>();
    if (!asset)
    {
        throw std::runtime_error(fmt::format("AgeAssetReferencesLoaded: The template '{}' cannot be loaded.", key.Key));
    }
    co_return Template<Node>(asset);
}

Task<AgeAssetReferencesLoaded> AgeAssetReferencesLoaded::Load(const AgeConfig& age, CancellationToken ct)
{
    std::vector<Task<Template<Node>>> loads;
    loads.push_back(LoadTemplate(age.BasePrefab, ct));
    for (const TroopData* const unit : age.Units())
    {
        loads.push_back(LoadTemplate(unit->Prefab, ct));
    }
    const auto templates = co_await WhenAll(std::move(loads));

    AgeAssetReferencesLoaded loaded;
    auto next = templates.begin();
    loaded._base = *next++;
    for (const TroopData* const unit : age.Units())
    {
        // `next` moves on even if the name is already taken, so the units after a duplicate still
        // get their own templates.
        if (!loaded._units.emplace(unit->DisplayName, *next++).second)
        {
            LogError("AgeAssetReferencesLoaded: Two units of '{}' are called '{}'. The first one counts.",
                     age.DisplayName, unit->DisplayName);
        }
    }
    co_return loaded;
}

Template<Node> AgeAssetReferencesLoaded::GetPrefabByData(const TroopData& data) const
{
    const auto found = _units.find(data.DisplayName);
    return found != _units.end() ? found->second : Template<Node>();
}
}

/*
 * Looks up an asset by its key and labels together and loads it, checking first that one exists so
 * that a missing asset gives an empty handle.
 */
#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"

#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
AssetHandle LoadResource(const std::string& key, const std::vector<std::string>& labels, MissingResource missing)
{
    std::vector<std::string> names = labels;
    names.insert(names.begin(), key);
    Assets& assets = Assets::Current();
    if (assets.FindKeys(names).empty())
    {
        // The result is the same either way; only the warning differs.
        if (missing == MissingResource::IsLogged)
        {
            LogWarning("No resources found for labels: {} ({})", fmt::join(labels, ","), key);
        }
        return {};
    }
    return assets.Load(names);
}
}

/*
 * Refers to an asset by its key alone, so the reference itself holds no handle.
 */
#include "Engine/Content/AssetKey.h"

namespace Corvalenta
{
void AssetKeyType::Copy(void* to, const void* from) const
{
    *static_cast<AssetName*>(to) = *static_cast<const AssetName*>(from);
}

bool AssetKeyType::SetTarget(void* reference, Object* target) const
{
    if (!target)
    {
        static_cast<AssetName*>(reference)->Key.clear();
    }
    return !target;
}

bool AssetKeyType::SetAsset(void* reference, const AssetHandle& asset) const
{
    // What is not done cannot be checked yet, so its key is taken as it is.
    const bool isFitting = !asset.IsDone() || _fits(asset);
    if (isFitting)
    {
        static_cast<AssetName*>(reference)->Key = asset.Key();
    }
    return isFitting;
}
}

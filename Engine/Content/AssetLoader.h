#pragma once

#include "Engine/Content/Assets.h"

namespace Corvalenta
{
// Makes the objects of an asset from its JSON. The assets that it refers to are loaded with it.
class AssetLoader
{
public:
    enum class Extent : uint8_t
    {
        Needed,
        Everything, // also assets that are only named by an `AssetKey`, to check that they are what the field is for
    };

    explicit AssetLoader(Assets& assets, Extent extent = Extent::Needed) : _assets(assets), _extent(extent) {}

    // Does nothing if the asset is loaded already. Faults are noted in the asset's `Errors`.
    void Load(Detail::AssetEntry& asset);
    // The asset that a field refers to, or an invalid handle if there is none.
    AssetHandle LoadReferred(const std::string& key, ReferenceType::Asset use);
    // Loads the template that another one builds on. Throws `JsonError` if there is no such template.
    Detail::AssetEntry& LoadBase(const std::string& key);

private:
    void LoadContent(Detail::AssetEntry& asset);
    void LoadData(Detail::AssetEntry& asset, const std::string& type, const Json& fields);
    void LoadTemplate(Detail::AssetEntry& asset, const Json& root);
    void LoadScene(Detail::AssetEntry& asset, const Json& roots);

    Assets& _assets;
    Extent _extent;
};
}

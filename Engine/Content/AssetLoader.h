#pragma once

#include "Engine/Content/Assets.h"

namespace Corvalenta
{
// Turns what is written into objects. An asset that others refer to is loaded with them.
class AssetLoader
{
public:
    // `loadsEverything`: also assets that are only named, to see whether they are what the field is for.
    explicit AssetLoader(Assets& assets, bool loadsEverything = false)
        : _assets(assets), _loadsEverything(loadsEverything)
    {
    }

    // Does nothing if the asset is loaded already. Notes what is wrong in the asset.
    void Load(Detail::AssetEntry& asset);
    // The asset that a field refers to, or an invalid handle if there is none.
    AssetHandle LoadReferred(const std::string& key, ReferenceType::Asset use);
    // Throws `JsonError` if there is no such template.
    Detail::AssetEntry& LoadBase(const std::string& key);

private:
    void LoadContent(Detail::AssetEntry& asset);
    void LoadData(Detail::AssetEntry& asset, const std::string& type, const Json& fields);
    void LoadTemplate(Detail::AssetEntry& asset, const Json& root);
    void LoadScene(Detail::AssetEntry& asset, const Json& roots);

    Assets& _assets;
    bool _loadsEverything;
};
}

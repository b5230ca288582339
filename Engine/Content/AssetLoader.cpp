/*
 * Turns the JSON of an asset into objects and loads the assets it refers to, so `Load` can be
 * entered again before it returns. `LoadContent` chooses the way by the kind that is written.
 * Faults come as exceptions or as entries in the asset's `Errors`, and either makes the state
 * `Failed`. An asset's data object or root node is stored in its entry before the fields are read,
 * which lets assets refer to each other in a circle.
 */
#include "Engine/Content/AssetLoader.h"

#include "Engine/Content/AssetEntry.h"
#include "Engine/Content/AssetReader.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/TemplateBuilder.h"

#include <algorithm>

#include <fmt/format.h>

namespace Corvalenta
{
using Detail::AssetEntry;

namespace
{
// The last part of the asset's key: the name of its outermost node, unless the JSON gives another.
std::string NodeNameOf(const AssetEntry& asset)
{
    // `Props/Crate` gives `Crate`. Without a slash `rfind` gives `npos`, and adding 1 makes that
    // 0, so the whole key is the name.
    return asset.Source.Key.substr(asset.Source.Key.rfind('/') + 1);
}

void CheckComponents(const AssetEntry& asset)
{
    if (asset.Errors.empty())
    {
        std::ranges::for_each(asset.Root->GetAllBelow<ICheckedAsset>(Search::All), &ICheckedAsset::Check);
    }
}
}

void AssetLoader::Load(AssetEntry& asset)
{
    // This also returns for an asset that is still being loaded further up, which ends a circle of
    // references, and for one that has failed, which is not tried again.
    if (asset.State != AssetEntry::LoadState::Unloaded)
    {
        return;
    }
    asset.State = AssetEntry::LoadState::Loading;
    // While this is above 0, new handles count as inner ones. Loads nest, so only the end of the
    // outermost one brings it back to 0.
    ++_assets._loadsUnderWay;
    try
    {
        LoadContent(asset);
    }
    catch (const std::exception& error)
    {
        asset.Errors.push_back(fmt::format("{}: {}: {}", asset.File->Name(), asset.Source.Key, error.what()));
    }
    --_assets._loadsUnderWay;
    asset.State = asset.Errors.empty() ? AssetEntry::LoadState::Loaded : AssetEntry::LoadState::Failed;
}

void AssetLoader::LoadContent(AssetEntry& asset)
{
    const auto& contents = asset.Source.Contents;
    if (contents.size() != 1)
    {
        throw JsonError{contents.empty()
                            ? "it has no content"
                            : fmt::format("it is '{}' as well as '{}'", contents[0].first, contents[1].first)};
    }
    const auto& [kind, text] = contents.front();
    const Json content = asset.File->Parse(text);
    if (kind == "template")
    {
        LoadTemplate(asset, content);
    }
    else if (kind == "scene")
    {
        LoadScene(asset, content);
    }
    else
    {
        LoadData(asset, kind, content);
    }
}

void AssetLoader::LoadData(AssetEntry& asset, const std::string& type, const Json& fields)
{
    asset.Data = RegisteredType::Find(type, asset.File->Floors()).NewValue();
    if (!asset.Data)
    {
        throw JsonError{fmt::format("'{}' is no class of data", type)};
    }
    AssetReader{*this, asset}.ReadData(*asset.Data, fields);
    if (const auto* checked = Unbox<ICheckedAsset>(asset.Data.get()); checked && asset.Errors.empty())
    {
        checked->Check();
    }
}

void AssetLoader::LoadTemplate(AssetEntry& asset, const Json& root)
{
    TemplateBuilder builder{*this, asset};
    asset.Root = &builder.AddNode(root, NodeBuilder::Templates(), NodeNameOf(asset));
    // Fields are read once the nodes exist, so a reference can name a node that is written further
    // down.
    builder.ReadFields(*asset.Root);
    CheckComponents(asset);
}

void AssetLoader::LoadScene(AssetEntry& asset, const Json& roots)
{
    TemplateBuilder builder{*this, asset};
    asset.IsScene = true;
    asset.Root = &NodeBuilder::CreateAsleep(NodeNameOf(asset), &NodeBuilder::Templates());
    for (const Json& root : roots.AsList())
    {
        builder.AddNode(root, *asset.Root);
    }
    builder.ReadFields(*asset.Root);
    CheckComponents(asset);
}

AssetHandle AssetLoader::LoadReferred(const std::string& key, ReferenceType::Asset use)
{
    const auto found = _assets.Find(key);
    if (found.empty())
    {
        return {};
    }
    // With `Extent::Needed`, an asset that is only named is not loaded here. If it has not been
    // loaded before either, `AssetKeyType::SetAsset` takes it unchecked.
    if (use == ReferenceType::Asset::Loaded || _extent == Extent::Everything)
    {
        Load(*found.front());
    }
    return AssetHandle{found.front()};
}

AssetEntry& AssetLoader::LoadBase(const std::string& key)
{
    const auto found = _assets.Find(key);
    if (found.empty())
    {
        throw JsonError{fmt::format("there is no template '{}'", key)};
    }
    AssetEntry& base = *found.front();
    Load(base);
    // `Load` leaves this state only if the template was already being loaded further up. If `Cart`
    // builds on `Wagon` and `Wagon` on `Cart`, loading `Cart` asks for `Wagon`, which asks for
    // `Cart` again. Unlike an asset that a field refers to, a base must be finished.
    if (base.State == AssetEntry::LoadState::Loading)
    {
        throw JsonError{fmt::format("the template '{}' is built on itself", key)};
    }
    if (base.State == AssetEntry::LoadState::Failed)
    {
        throw JsonError{fmt::format("the template '{}' is broken", key)};
    }
    if (!base.Root || base.IsScene)
    {
        throw JsonError{fmt::format("'{}' is no template", key)};
    }
    return base;
}
}

#include "Engine/Content/AssetLoader.h"

#include "Engine/Content/AssetEntry.h"
#include "Engine/Content/AssetReader.h"
#include "Engine/Content/TemplateBuilder.h"

#include <fmt/format.h>

namespace Corvalenta
{
using Detail::AssetEntry;

void AssetLoader::Load(AssetEntry& asset)
{
    if (asset.State != AssetEntry::LoadState::Unloaded)
    {
        return;
    }
    asset.State = AssetEntry::LoadState::Loading;
    ++_assets._loadsUnderWay;
    try
    {
        LoadContent(asset);
    }
    catch (const std::exception& error)
    {
        asset.Errors.push_back(fmt::format("{}: {}: {}", asset.File->Name, asset.Key, error.what()));
    }
    --_assets._loadsUnderWay;
    asset.State = asset.Errors.empty() ? AssetEntry::LoadState::Loaded : AssetEntry::LoadState::Failed;
}

void AssetLoader::LoadContent(AssetEntry& asset)
{
    const Json::Member* content = nullptr;
    for (const Json::Member& member : asset.Source->AsObject())
    {
        if (member.Key == "key" || member.Key == "labels")
        {
            continue;
        }
        if (content)
        {
            throw JsonError{fmt::format("it is '{}' as well as '{}'", content->Key, member.Key)};
        }
        content = &member;
    }
    if (!content)
    {
        throw JsonError{"it has no content"};
    }

    if (content->Key == "template")
    {
        LoadTemplate(asset, content->Value);
    }
    else if (content->Key == "scene")
    {
        LoadScene(asset, content->Value);
    }
    else if (content->Key == "text")
    {
        asset.Text = content->Value.IsText() ? content->Value.AsText() : content->Value.ToText();
    }
    else
    {
        LoadData(asset, content->Key, content->Value);
    }
}

void AssetLoader::LoadData(AssetEntry& asset, const std::string& type, const Json& fields)
{
    asset.Data = RegisteredType::Find(type, asset.File->Floors).NewValue();
    if (!asset.Data)
    {
        throw JsonError{fmt::format("'{}' is no class of data", type)};
    }
    AssetReader{*this, asset}.ReadData(*asset.Data, fields);
}

void AssetLoader::LoadTemplate(AssetEntry& asset, const Json& root)
{
    TemplateBuilder builder{*this, asset};
    asset.Root = &builder.AddNode(root, NodeBuilder::Templates(), asset.ShortKey());
    builder.ReadFields(*asset.Root);
}

void AssetLoader::LoadScene(AssetEntry& asset, const Json& roots)
{
    TemplateBuilder builder{*this, asset};
    asset.IsScene = true;
    asset.Root = &NodeBuilder::CreateAsleep(asset.ShortKey(), &NodeBuilder::Templates());
    for (const Json& root : roots.AsList())
    {
        builder.AddNode(root, *asset.Root);
    }
    builder.ReadFields(*asset.Root);
}

AssetHandle AssetLoader::LoadReferred(const std::string& key, ReferenceType::Asset use)
{
    const auto found = _assets.Find(key);
    if (found.empty())
    {
        return {};
    }
    if (use == ReferenceType::Asset::Loaded || _loadsEverything)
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

#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/AssetFolders.h"
#include "Engine/Engine.h"

#include <functional>
#include <map>
#include <memory>
#include <unordered_map>

namespace Corvalenta
{
namespace Detail
{
class AssetFile;
struct AssetSource;
}

// Keys and labels by which assets are looked up. An asset must have all of them.
class AssetQuery
{
public:
    AssetQuery(std::string key) : Names{std::move(key)} {}
    AssetQuery(const char* key) : Names{key} {}
    AssetQuery(std::vector<std::string> names) : Names(std::move(names)) {}
    AssetQuery(std::initializer_list<std::string> names) : Names(names) {}

    std::vector<std::string> Names;
};

// Finds and loads the content of all Assets/ folders. Docs/Assets.md tells how it is written.
class Assets final : public EngineSystem
{
public:
    Assets();
    ~Assets() override;

    static Assets& Current() { return Engine::Current().Get<Assets>(); }

    // The keys of all assets that match, always in the same order.
    std::vector<std::string> FindKeys(const AssetQuery& query) const;

    bool HasScene(const std::string& key) const;

    // Begins to load the first asset that matches. If there is none, the load fails and logs that.
    AssetHandle Load(const AssetQuery& query);
    std::vector<AssetHandle> LoadAll(const AssetQuery& query);
    template <class T>
    Asset<T> Load(const AssetQuery& query)
    {
        return Asset<T>{Load(query)};
    }
    template <class T>
    std::vector<Asset<T>> LoadAll(const AssetQuery& query)
    {
        std::vector<Asset<T>> assets;
        for (AssetHandle& handle : LoadAll(query))
        {
            assets.emplace_back(std::move(handle));
        }
        return assets;
    }

    void AddFolder(const AssetFolder& folder);

    // Loads and copies everything that a floor ("Games/SlideRace") has in its Assets/, and says what is wrong with it,
    // one fault per line.
    std::string Check(std::string_view floor);

    // Calls `visit` with the key and the outermost node of every template and scene of a floor. The node of a scene
    // holds its roots.
    void ForEachTree(std::string_view floor,
                     const std::function<void(const std::string& key, const Node& root)>& visit);

    // For leak tests: the number of handles, without those that assets hold of each other.
    int HeldCount() const;
    std::map<std::string, int> HeldByKey() const;

private:
    friend class AssetLoader;

    void AddFile(const std::filesystem::path& path, const AssetFolder& folder);
    void AddAsset(Detail::AssetSource source, std::shared_ptr<const Detail::AssetFile> file);
    std::vector<Detail::AssetEntry*> Find(const AssetQuery& query) const;
    AssetHandle Begin(Detail::AssetEntry& asset);
    Task<> Arrive(AssetHandle asset);

    std::vector<Detail::AssetEntry*> _entries;
    std::unordered_multimap<std::string, std::size_t> _byName;
    std::vector<std::string> _fileErrors;
    int _loadsUnderWay = 0;
};
}

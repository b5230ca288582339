/*
 * Indexes the assets of the content folders and loads them on demand. Each asset becomes an entry
 * in `_entries`, and `_byName` lists its index under its key and its labels. A lookup intersects
 * these lists. A load hands out a handle at once, while a task does the work after the next frame.
 * This code only appends to `_entries`, so indices stay valid, and a replaced entry merely loses
 * its names. `Check` and `ForEachTree` walk the entries themselves and load them on the spot.
 */
#include "Engine/Content/Assets.h"

#include "Engine/Content/AssetEntry.h"
#include "Engine/Content/AssetLoader.h"
#include "Engine/Content/Clone.h"
#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>
#include <ranges>
#include <set>

namespace Corvalenta
{
using Detail::AssetEntry;
using Detail::AssetFile;
using Detail::AssetSource;

Assets::Assets()
{
    for (const AssetFolder& folder : AssetFolders())
    {
        AddFolder(folder);
    }
}

Assets::~Assets()
{
    // Assets hold handles of each other, so the contents go before the entries. Whoever still has a handle from outside
    // keeps an empty asset.
    for (AssetEntry* asset : _entries)
    {
        asset->Root = nullptr;
        // The data is moved out before it is destroyed, so the entry no longer holds it while its
        // destructor releases handles of other entries.
        const auto data = std::move(asset->Data);
    }
    for (AssetEntry* asset : _entries)
    {
        // The counter is a member of this object, and an entry that is still held outlives it.
        asset->LoadsUnderWay = nullptr;
        if (asset->IsAbandoned())
        {
            delete asset;
        }
    }
}

void Assets::AddFolder(const AssetFolder& folder)
{
    std::vector<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator{folder.Path})
    {
        // Relative to the folder, the first part of the path tells whether the file lies among the
        // raw files.
        const std::filesystem::path path = entry.path().lexically_relative(folder.Path);
        if (path.extension() == ".json" && *path.begin() != AssetFolder::RawFiles)
        {
            paths.push_back(path);
        }
    }
    // The directory iterator promises no order. A fixed one matters because a later asset replaces
    // an earlier one, and `Load` takes the first match.
    std::ranges::sort(paths);
    for (const std::filesystem::path& path : paths)
    {
        AddFile(path, folder);
    }
}

// A broken file costs only the assets in it.
void Assets::AddFile(const std::filesystem::path& path, const AssetFolder& folder)
{
    // The name of a file begins with its floor: "Games/SlideRace" and "Track.json" give
    // "Games/SlideRace/Assets/Track.json". `Check` selects file errors by this beginning. A folder
    // without floors uses its own path.
    const std::string floor = folder.Floors.empty() ? folder.Path.string() : folder.Floors.front() + "/Assets";
    try
    {
        const auto file = std::make_shared<const AssetFile>(
            floor + "/" + path.string(), folder.Floors, ReadOnlyFiles{folder.Path}.Read(path.string()).value_or(""));
        for (AssetSource& item : file->FindAssets())
        {
            AddAsset(std::move(item), file);
        }
    }
    catch (const std::exception& error)
    {
        LogError("{}", error.what());
        // Kept for `Check`, since a file that fails here may leave no entry that could report it.
        _fileErrors.push_back(error.what());
    }
}

void Assets::AddAsset(AssetSource source, std::shared_ptr<const AssetFile> file)
{
    // An asset replaces an earlier one with the same key and labels, or only removes it if it has no content itself:
    // tests bring configurations of their own.
    const auto [first, last] = _byName.equal_range(source.Key);
    // The range also holds assets that have this key as a label, so the key itself is compared
    // again.
    const auto replaced = std::find_if(first, last,
                                       [&](const auto& entry)
                                       {
                                           const AssetSource& earlier = _entries[entry.second]->Source;
                                           return earlier.Key == source.Key && earlier.Labels == source.Labels;
                                       });
    if (replaced != last)
    {
        // The index is copied into the lambda because erasing invalidates `replaced`. The earlier
        // asset loses its key and labels here, but its entry stays, so the other indices remain
        // right.
        std::erase_if(_byName, [index = replaced->second](const auto& entry) { return entry.second == index; });
        if (source.Contents.empty())
        {
            return;
        }
    }
    // The size before the append is the index that the new entry gets, so the names are listed
    // before `emplace_back`.
    _byName.emplace(source.Key, _entries.size());
    for (const std::string& label : source.Labels)
    {
        _byName.emplace(label, _entries.size());
    }
    auto* const asset = _entries.emplace_back(new AssetEntry);
    asset->Source = std::move(source);
    asset->File = std::move(file);
    asset->LoadsUnderWay = &_loadsUnderWay;
}

// Returns the assets that have all the names, in the order in which they were added. If the first
// name is listed at 3 and 1 and the second at 5 and 3, `matches` is first {1, 3} and then {3}. A
// query without names finds nothing.
std::vector<AssetEntry*> Assets::Find(const AssetQuery& query) const
{
    std::vector<size_t> matches;
    for (const std::string& name : query.Names)
    {
        std::vector<size_t> named;
        const auto [first, last] = _byName.equal_range(name);
        std::transform(first, last, std::back_inserter(named), [](const auto& entry) { return entry.second; });
        std::ranges::sort(named);
        named.erase(std::ranges::unique(named).begin(), named.end()); // its key may be one of its labels too
        if (&name == &query.Names.front())
        {
            matches = std::move(named);
        }
        else
        {
            std::erase_if(matches, [&](size_t index) { return !std::ranges::binary_search(named, index); });
        }
    }
    const auto found = matches | std::views::transform([this](size_t index) { return _entries[index]; });
    return {found.begin(), found.end()};
}

std::vector<std::string> Assets::FindKeys(const AssetQuery& query) const
{
    std::vector<std::string> keys;
    std::ranges::transform(Find(query), std::back_inserter(keys),
                           [](const AssetEntry* asset) { return asset->Source.Key; });
    return keys;
}

bool Assets::HasScene(const std::string& key) const
{
    return std::ranges::any_of(Find(key),
                               [](const AssetEntry* asset)
                               {
                                   const auto& contents = asset->Source.Contents;
                                   // The contents can be empty, because `AddAsset` keeps such an
                                   // asset if it replaces nothing.
                                   return !contents.empty() && contents.front().first == "scene";
                               });
}

AssetHandle Assets::Load(const AssetQuery& query)
{
    const auto found = Find(query);
    if (!found.empty())
    {
        return Begin(*found.front());
    }
    // An entry that has already failed stands for the unknown asset, so the caller gets a handle
    // and learns of the error as with any other load. It is not put into `_entries`, so lookups do
    // not find it.
    auto* const unknown = new AssetEntry;
    unknown->Source.Key = fmt::format("{}", fmt::join(query.Names, " + "));
    unknown->State = AssetEntry::LoadState::Failed;
    unknown->Errors.push_back(fmt::format("There is no asset '{}'.", unknown->Source.Key));
    return Begin(*unknown);
}

// Unlike `Load`, this gives an empty list if nothing matches.
std::vector<AssetHandle> Assets::LoadAll(const AssetQuery& query)
{
    std::vector<AssetHandle> handles;
    std::ranges::transform(Find(query), std::back_inserter(handles),
                           [this](AssetEntry* asset) { return Begin(*asset); });
    return handles;
}

AssetHandle Assets::Begin(AssetEntry& asset)
{
    AssetHandle handle{&asset};
    // Later requests start no second task: they find `Arrival` set while the first one waits for
    // its frame, or `HasArrived` once it is done.
    if (!asset.HasArrived && !asset.Arrival)
    {
        asset.Arrival = std::make_unique<Completion<>>();
        Arrive(handle).Forget();
    }
    return handle;
}

// The handle is passed by value, so the task itself holds the entry across the wait.
Task<> Assets::Arrive(AssetHandle handle)
{
    co_await NextFrame();

    AssetEntry& asset = *handle._entry;
    // Taking the completion out clears `Arrival`. If the load is given up below, the next `Begin`
    // can therefore start a new one.
    const auto arrival = std::move(asset.Arrival);
    // The one handle that is left is the task's own.
    if (asset.HandleCount == 1)
    {
        co_return; // nobody waits for it any more
    }
    AssetLoader{*this}.Load(asset);
    // Set before the result, so that whoever resumes then finds the asset arrived.
    asset.HasArrived = true;
    if (handle.HasFailed())
    {
        LogError("{}", handle.Error());
    }
    arrival->SetResult();
}

int Assets::HeldCount() const
{
    int count = 0;
    for (const AssetEntry* asset : _entries)
    {
        count += asset->HandleCount;
    }
    return count;
}

std::map<std::string, int> Assets::HeldByKey() const
{
    std::map<std::string, int> counts;
    for (const AssetEntry* asset : _entries)
    {
        if (asset->HandleCount > 0)
        {
            // Entries can share a key, with different labels or after a replacement, so their
            // counts are added up.
            counts[asset->Source.Key] += asset->HandleCount;
        }
    }
    return counts;
}

std::string Assets::Check(std::string_view floor)
{
    std::vector<std::string> errors;
    std::ranges::copy_if(_fileErrors, std::back_inserter(errors),
                         [folder = std::string{floor} + "/Assets/"](const std::string& error)
                         { return error.starts_with(folder); });
    std::set<std::pair<std::string, std::vector<std::string>>> known;
    bool isEmpty = true;
    for (AssetEntry* asset : _entries)
    {
        // Recorded before the floors are compared, so that an asset that repeats one of another
        // floor is noticed too. Replaced entries are still in the list and count as the first.
        const bool isNew = known.emplace(asset->Source.Key, asset->Source.Labels).second;
        if (asset->File->Floors().front() != floor)
        {
            continue;
        }
        isEmpty = false;
        if (!isNew)
        {
            errors.push_back(fmt::format("{}: there is a second asset '{}'", asset->File->Name(), asset->Source.Key));
        }
        AssetLoader{*this, AssetLoader::Extent::Everything}.Load(*asset);
        errors.insert(errors.end(), asset->Errors.begin(), asset->Errors.end());
        if (asset->Root && asset->Errors.empty())
        {
            // The copy gets a parent made just for it, and destroying that parent removes both.
            Node& copy = Clone(*asset->Root, &NodeBuilder::CreateAsleep("Check", nullptr));
            Destroy(*copy.Parent());
        }
    }
    // Broken files may be the reason why no asset was found, so this is reported only if there is
    // no other error.
    if (isEmpty && errors.empty())
    {
        errors.push_back(fmt::format("{} has no assets", floor));
    }
    return fmt::format("{}", fmt::join(errors, "\n"));
}

void Assets::ForEachTree(std::string_view floor,
                         const std::function<void(const std::string& key, const Node& root)>& visit)
{
    for (AssetEntry* asset : _entries)
    {
        if (asset->File->Floors().front() == floor)
        {
            // This loads at once instead of waiting for a frame. Assets that have errors or no
            // tree are passed over.
            AssetLoader{*this, AssetLoader::Extent::Everything}.Load(*asset);
            if (asset->Root && asset->Errors.empty())
            {
                visit(asset->Source.Key, *asset->Root);
            }
        }
    }
}
}

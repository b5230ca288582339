#pragma once

#include "Engine/Core/Log.h"
#include "Engine/Json/Records.h"

#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

// Saves records as JSON files in the player's data folder. A record's name is that of its file without ".json", and may
// begin with a folder: "Levels/1".
namespace Corvalenta::Legacy::SaveSystem
{
std::string FileName(std::string_view name);
std::filesystem::path PersistentPath(std::string_view name);
bool Exists(std::string_view name);
void OpenSaveFolder();

void Save(std::string_view name, const FieldType& type, const void* data);
template <class T>
void Save(std::string_view name, const T& data)
{
    Save(name, TypeOf<T>(), &data);
}

// Throws if the file does not exist or cannot be read.
void Read(std::string_view name, const FieldType& type, void* data);
template <class T>
T Load(std::string_view name)
{
    T data{};
    Read(name, TypeOf<T>(), &data);
    return data;
}

// Returns false if the file does not exist or cannot be read. `data` may then hold some of its values. A damaged file
// is renamed, so that it is not overwritten.
bool TryRead(std::string_view name, const FieldType& type, void* data);
template <class T>
std::optional<T> TryLoad(std::string_view name)
{
    T data{};
    return TryRead(name, TypeOf<T>(), &data) ? std::optional(std::move(data)) : std::nullopt;
}

// If there is nothing to load, saves `defaultValue` and returns it.
template <class T>
T Load(std::string_view name, const T& defaultValue)
{
    if (auto data = TryLoad<T>(name))
    {
        return *std::move(data);
    }
    const std::string_view type = QualifiedName(DescribeType<T>());
    LogInfo("No saved {} with name {} found. Saving default value...", type, name);
    Save(name, defaultValue);
    LogInfo("Default {} of type {} saved", name, type);
    return defaultValue;
}

// The names of all records in a folder, in alphabetical order. Throws if there is no such folder.
std::vector<std::string> ListNames(std::string_view folder);
template <class T>
std::vector<T> LoadAll(std::string_view folder)
{
    std::vector<T> all;
    for (const std::string& name : ListNames(folder))
    {
        all.push_back(Load<T>(name));
    }
    return all;
}

// Takes away the player's gems, supply, companions and old home, by renaming their files. No other files are touched.
void SetAllAside();
}

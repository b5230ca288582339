#pragma once

#include "Engine/Json/Records.h"

#include <filesystem>
#include <optional>
#include <string_view>

// Records as JSON files of the player's data folder. A file is called like its key, with ".json" behind it.
namespace Corvalenta::Legacy::SaveSystem
{
std::string FileName(std::string_view name);
std::filesystem::path PersistentPath(std::string_view name);
bool Exists(std::string_view name);

void Save(std::string_view name, const FieldType& type, const void* data);
template <class T>
void Save(std::string_view name, const T& data)
{
    Save(name, TypeOf<T>(), &data);
}

// False, and nothing changed, where there is no such file, or none that can be understood: that one is set aside.
bool TryLoad(std::string_view name, const FieldType& type, void* data);
template <class T>
std::optional<T> TryLoad(std::string_view name)
{
    T data{};
    return TryLoad(name, TypeOf<T>(), &data) ? std::optional(std::move(data)) : std::nullopt;
}
}

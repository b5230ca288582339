#include "Legacy/Scripts/Saves/SaveSystem.h"

#include "Engine/Engine.h"

namespace Corvalenta::Legacy::SaveSystem
{
namespace
{
Files& PlayerFiles()
{
    return Engine::Current().GetFiles();
}
}

std::string FileName(std::string_view name)
{
    return std::string(name) + ".json";
}

std::filesystem::path PersistentPath(std::string_view name)
{
    return PlayerFiles().PathOf(FileName(name));
}

bool Exists(std::string_view name)
{
    return PlayerFiles().Exists(FileName(name));
}

void Save(std::string_view name, const FieldType& type, const void* data)
{
    PlayerFiles().Write(FileName(name), ToJson(type, data, PlainJson).ToText());
}

bool TryLoad(std::string_view name, const FieldType& type, void* data)
{
    const std::string file = FileName(name);
    try
    {
        if (const auto text = PlayerFiles().Read(file))
        {
            FromJson(type, data, Json::Parse(*text, file), file);
            return true;
        }
        LogInfo("No such file in {}", PersistentPath(name).native());
    }
    catch (const std::exception& error)
    {
        LogError("{} is kept as {} and begun anew: {}", file, PlayerFiles().SetAside(file), error.what());
    }
    return false;
}
}

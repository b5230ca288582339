#include "Application/Scripts/SaveState/WriteTogether.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"

namespace Corvalenta::Application
{
namespace
{
// Exists only while several files are being replaced, and says what all of them are to hold.
constexpr std::string_view JournalName = "unfinished_saves.json";

// Whether a record may be saved under `name`, which comes from a journal that anybody may have written.
bool IsSave(std::string_view name)
{
    return name.ends_with(".json") && name != JournalName && !name.contains('/') && !name.contains('\0');
}

Json ReadJournal(Files& files)
{
    try
    {
        if (const auto text = files.Read(JournalName))
        {
            Json journal = Json::Parse(*text);
            journal.AsObject();
            return journal;
        }
    }
    catch (const FileError&)
    {
        throw; // the journal may be whole, and readable at the next try
    }
    catch (const std::exception& error)
    {
        LogError("{} is kept as {}: {}", JournalName, files.SetAside(JournalName), error.what());
    }
    return Json::Object{};
}
}

void WriteTogether(Files& files, Json::Object contents, Flush flush)
{
    Json all = ReadJournal(files);
    const bool wasUnfinished = !all.AsObject().empty();
    for (auto& [name, content] : contents)
    {
        all[name] = std::move(content);
    }
    const bool hasJournal = wasUnfinished || all.AsObject().size() > 1;
    if (hasJournal && !contents.empty())
    {
        files.Write(JournalName, all.ToText(), flush);
    }

    std::exception_ptr firstError;
    const std::string* foreignName = nullptr;
    for (const auto& [name, content] : all.AsObject())
    {
        if (!IsSave(name))
        {
            foreignName = &name;
            continue;
        }
        try
        {
            files.Write(name, content.ToText(), flush);
        }
        catch (const FileError&)
        {
            firstError = firstError ? firstError : std::current_exception();
        }
    }
    if (firstError)
    {
        std::rethrow_exception(firstError);
    }
    if (foreignName)
    {
        LogError("{} is kept as {}: \"{}\" is no name of a save", JournalName, files.SetAside(JournalName),
                 *foreignName);
    }
    else if (hasJournal)
    {
        files.Remove(JournalName);
    }
}

std::optional<std::string> ReadTogether(Files& files, std::string_view name)
{
    const Json journal = ReadJournal(files);
    const Json* const unfinished = journal.Find(name);
    return unfinished ? unfinished->ToText() : files.Read(name);
}
}

#include "Application/Scripts/SaveState/WriteTogether.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"

namespace Corvalenta::Application
{
namespace
{
// Exists only while several files are being replaced, and says what all of them are to hold.
constexpr std::string_view JournalName = "unfinished_saves.json";
}

void WriteTogether(Files& files, const Json::Object& contents, Flush flush)
{
    std::exception_ptr firstError;
    const auto write = [&](std::string_view name, const Json& content)
    {
        try
        {
            files.Write(name, content.ToText(), flush);
        }
        catch (const FileError&)
        {
            firstError = firstError ? firstError : std::current_exception();
        }
    };

    const bool areSeveral = contents.size() > 1;
    if (areSeveral)
    {
        write(JournalName, contents);
    }
    for (const auto& [name, content] : contents)
    {
        write(name, content);
    }
    if (areSeveral)
    {
        files.Remove(JournalName);
    }
    if (firstError)
    {
        std::rethrow_exception(firstError);
    }
}

void FinishWriting(Files& files)
{
    try
    {
        if (const auto journal = files.Read(JournalName))
        {
            for (const auto& [name, content] : Json::Parse(*journal).AsObject())
            {
                files.Write(name, content.ToText());
            }
            files.Remove(JournalName);
        }
    }
    catch (const std::exception& error)
    {
        LogError("{} is kept as {}: {}", JournalName, files.SetAside(JournalName), error.what());
    }
}
}

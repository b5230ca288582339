/*
 * Runs a program in a temporary data folder and collects what goes wrong as a list of faults. The
 * constructor writes the given files and starts the session, which hands its engine to Prepare,
 * where the log and the emptying of the engine are subscribed to. Hear and CountRemains then add
 * faults while the program runs and ends. Finish ends the session, adds what can be judged only
 * afterwards, and hands the list over.
 */
#include "Engine/Testing/TestSession.h"

#include "Engine/Content/AssetFolders.h"
#include "Engine/Content/Assets.h"
#include "Engine/Files/Files.h"
#include "Engine/Scene/World.h"
#include "Engine/Testing/LayoutWatch.h"
#include "Engine/Tweens/TweenSystem.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta
{
TestSession::TestSession(EngineOptions options, std::string start, const PlayersFiles& files)
    : _subscriptionsBefore(Detail::SubscriberList::TotalCount())
{
    // The files must be there before the session is made, so that the program finds them when it
    // starts.
    for (const auto& [name, text] : files)
    {
        Files(_folder.Path()).Write(name, text, Flush::ToSystem);
    }
    options.DataFolder = _folder.Path();
    options.Platform = _platform;
    // Without a start of its own, each session begins at the same fixed time, so that results do
    // not depend on the day of the run.
    if (!options.Clock.Start)
    {
        options.Clock.Start = DateTime(2025, 3, 12, 10, 0, 0);
    }
    _session =
        std::make_unique<Session>(std::move(options), std::move(start), [this](Engine& engine) { Prepare(engine); });
}

TestSession::~TestSession() = default;

// Must leave a new engine as the last one was: old subscriptions are dropped, and all assets added
// so far are registered again.
void TestSession::Prepare(Engine& engine)
{
    WatchLayoutIfAsked(engine);
    _listening.clear();
    _listening.push_back(engine.Logged.Subscribe([this](const LogEntry& entry) { Hear(entry); }));
    _listening.push_back(engine.Emptied.Subscribe([this, &engine] { CountRemains(engine); }));
    for (int index = 0; index < _addedAssetCount; ++index)
    {
        AddAssetFolder(engine, index);
    }
}

// Each text gets a folder named by its number, beginning with "0", from which Prepare can find it
// again. An engine must be running.
void TestSession::AddAssets(const std::string& text)
{
    const std::filesystem::path folder = _assets.Path() / std::to_string(_addedAssetCount);
    std::filesystem::create_directory(folder);
    Files(folder).Write("Test.json", text, Flush::ToSystem);
    AddAssetFolder(Engine::Current(), _addedAssetCount++);
}

void TestSession::AddAssetFolder(Engine& engine, int index) const
{
    // Added assets can name the same classes as those of the topmost floor, whose folder is the last.
    engine.Get<Assets>().AddFolder({_assets.Path() / std::to_string(index), AssetFolders().back().Floors});
}

void TestSession::Hear(const LogEntry& entry)
{
    // The folder has another name in every run.
    std::string text = entry.Text;
    // A log entry about a file "Save.json" in this folder then reads "~/Save.json", so that logs
    // of two runs can be compared.
    if (const auto folder = text.find(_folder.Path().native()); folder != std::string::npos)
    {
        text.replace(folder, _folder.Path().native().size(), "~");
    }
    _log.push_back(std::move(text));
    if (entry.Severity != LogSeverity::Error)
    {
        return;
    }
    // Searches the original text, not the shortened one. An expected error is marked and never
    // used up, so one entry covers any number of matching errors. If several match, only the first
    // is marked.
    const auto expected = std::ranges::find_if(_expectedErrors, [&](const ExpectedError& error)
                                               { return entry.Text.find(error.Text) != std::string::npos; });
    if (expected != _expectedErrors.end())
    {
        expected->HasCome = true;
    }
    else
    {
        _faults.push_back("An error was logged: " + entry.Text);
    }
}

void TestSession::CountRemains(Engine& engine)
{
    // Two scenes with five nodes in all leave three, because one hidden node is taken off for each
    // scene.
    const std::pair<const char*, int> remains[] = {
        // Each scene has a hidden node, which does not count.
        {"nodes", World::Current().NodeCount() - static_cast<int>(Scene::All().size())},
        {"tweens", engine.Get<Detail::TweenSystem>().RunningCount()},
        {"handles of assets", engine.Get<Assets>().HeldCount()},
    };
    for (const auto& [what, count] : remains)
    {
        if (count != 0)
        {
            _faults.push_back(fmt::format("After the end {} {} were left.", count, what));
        }
    }
}

// The keys are paths relative to the folder, so they are the same in every run. A file that yields
// no text is listed with an empty one.
PlayersFiles TestSession::SavedFiles() const
{
    PlayersFiles files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder.Path()))
    {
        if (entry.is_regular_file())
        {
            const std::string name = entry.path().lexically_relative(_folder.Path());
            files[name] = ReadOnlyFiles(_folder.Path()).Read(name).value_or("");
        }
    }
    return files;
}

Json TestSession::SavedJson(const std::string& file) const
{
    const std::optional<std::string> text = ReadOnlyFiles(_folder.Path()).Read(file);
    if (!text)
    {
        throw std::runtime_error(fmt::format("The game has saved no file \"{}\".", file));
    }
    return Json::Parse(*text, file);
}

std::vector<std::string> TestSession::Finish()
{
    // Must come first: ending the session can still log errors and report remains, and
    // subscriptions are compared with the count from before the session.
    _session->End();
    if (const int count = Detail::SubscriberList::TotalCount() - _subscriptionsBefore; count > 0)
    {
        _faults.push_back(fmt::format("After the end {} subscriptions were left.", count));
    }
    for (const ExpectedError& error : _expectedErrors)
    {
        if (!error.HasCome)
        {
            _faults.push_back(fmt::format("The error \"{}\" was expected but never logged.", error.Text));
        }
    }
    // Moves the faults out and leaves an empty list behind.
    return std::exchange(_faults, {});
}
}

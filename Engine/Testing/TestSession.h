#pragma once

#include "Engine/Json/Records.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Session.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <map>

namespace Corvalenta
{
// The contents of a player's files, by file name.
using PlayersFiles = std::map<std::string, std::string>;

// Runs a game in a temporary folder, on a fixed date, and records what it logs.
class TestSession
{
public:
    // `DataFolder` and `Platform` are replaced, and a clock without a `Start` gets the fixed date. `files` are put into
    // the folder before the game starts.
    TestSession(EngineOptions options, std::string start, const PlayersFiles& files = {});
    ~TestSession();

    Session& GetSession() { return *_session; }
    RecordingPlatform& GetPlatform() const { return *_platform; }

    // Everything that was logged, in order, including analytics events.
    const std::vector<std::string>& Log() const { return _log; }

    // Tells that the test provokes an error that contains this text. It then is a fault if that error does not come.
    void ExpectError(std::string text) { _expectedErrors.push_back({std::move(text)}); }

    // Adds assets, written as in a file in `Assets/`, which stay when the game is restarted. They replace assets with
    // the same key and labels; an asset without content removes the existing one.
    void AddAssets(const std::string& text);

    // The player's files as they are now.
    PlayersFiles SavedFiles() const;
    Json SavedJson(const std::string& file) const;
    template <class T>
    T Record(const std::string& file) const
    {
        return FromJson<T>(SavedJson(file), file);
    }

    // Ends the game. Returns one line for each unexpected error, for each expected one that did not come, and for each
    // kind of thing that was left behind.
    std::vector<std::string> Finish();

private:
    struct ExpectedError
    {
        std::string Text;
        bool HasCome = false;
    };

    void Prepare(Engine& engine);
    void AddAssetFolder(Engine& engine, int index) const;
    void Hear(const LogEntry& entry);
    void CountRemains(Engine& engine);

    int _subscriptionsBefore;
    TemporaryFolder _folder;
    TemporaryFolder _assets; // has a numbered folder for each added file
    int _addedAssetCount = 0;
    std::shared_ptr<RecordingPlatform> _platform = std::make_shared<RecordingPlatform>();
    std::vector<std::string> _log;
    std::vector<ExpectedError> _expectedErrors;
    std::vector<std::string> _faults;
    std::vector<Subscription> _listening;
    std::unique_ptr<Session> _session;
};
}

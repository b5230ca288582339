#pragma once

#include "Engine/Json/Records.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Session.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <map>

namespace Corvalenta
{
// The texts of a player's files, by name.
using PlayersFiles = std::map<std::string, std::string>;

// A game on a folder of its own, on a fixed day, that writes down what it does.
class TestSession
{
public:
    // What `options` leave open is chosen for tests. `files` are in the folder before the game starts.
    TestSession(EngineOptions options, std::string start, const PlayersFiles& files = {});
    ~TestSession();

    Session& GetSession() { return *_session; }
    RecordingPlatform& GetPlatform() const { return *_platform; }

    // Everything that was logged, in order; analytics events are among it.
    const std::vector<std::string>& Log() const { return _log; }

    // An error with this text in it is part of the test. That none comes is a fault too.
    void ExpectError(std::string text) { _expectedErrors.push_back({std::move(text)}); }

    // A file as in `Assets/`, which stays over restarts. Its assets take the place of those with the same key; one
    // without content removes them.
    void AddAssets(const std::string& text);

    // As they are now.
    PlayersFiles SavedFiles() const;
    Json SavedJson(const std::string& file) const;
    template <class T>
    T Record(const std::string& file) const
    {
        return FromJson<T>(SavedJson(file), file);
    }

    // Ends the game. One line for each error nobody expected, and for everything that was left behind.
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
    TemporaryFolder _assets; // with a numbered folder for each added file
    int _addedAssetCount = 0;
    std::shared_ptr<RecordingPlatform> _platform = std::make_shared<RecordingPlatform>();
    std::vector<std::string> _log;
    std::vector<ExpectedError> _expectedErrors;
    std::vector<std::string> _faults;
    std::vector<Subscription> _listening;
    std::unique_ptr<Session> _session;
};
}

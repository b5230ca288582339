/*
 * Lets a test run the application with two games whose course is given as a list of words. A run
 * takes the word at its own number and ends with the next game's id, throws, or goes on without
 * end. The constructor puts the script and the save file in place, and AwaitRuns then drives the
 * application until enough runs have begun.
 */
#include "Application/Tests/Startup/StartupTest.h"

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"

#include <fstream>

namespace Corvalenta::Application
{
namespace
{
// Shared by the whole file, because the games are made from assets and by the container, where a
// test cannot hand them its script. Both lists outlive a restart of the application, so the
// numbering of runs goes on after it.
std::vector<std::string> scriptedRuns;
std::vector<std::string> runs;

constexpr const char* GameAssets = R"([
    { "key": "ExampleGame/Context", "template": { "ScriptedGameContext": { "id": "ExampleGame", "gamePreviewConfig": null } } },
    { "key": "Home/Context", "template": { "ScriptedGameContext": { "id": "Home", "gamePreviewConfig": null } } } ])";

class ScriptedGameController final : public Service, public IGameController
{
public:
    ScriptedGameController(GameId gameId, ILoadingScreenController& loadingScreen)
        : _gameId(std::move(gameId)), _loadingScreen(loadingScreen)
    {
    }

    Task<GameId> Run(CancellationToken ct) override
    {
        // Taken before the push, so the first run has number 0. With the script {"Home"}, run 0
        // returns Home, and run 1 is past the end and stays.
        const std::size_t run = runs.size();
        runs.push_back(*_gameId.Value());
        co_await _loadingScreen.HideLoadingScreen(ct);
        if (run >= scriptedRuns.size())
        {
            co_await Forever();
        }
        // The game ends while its time stands still.
        Engine::Current().GetClock().SetTimeScale(0);
        if (scriptedRuns[run] == "fail")
        {
            throw std::runtime_error("The game is broken.");
        }
        co_return GameId(scriptedRuns[run]);
    }

private:
    GameId _gameId;
    ILoadingScreenController& _loadingScreen;
};

class ScriptedGameContext final : public GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const GameId& GetGameId() const override { return _id; }
    std::string DisplayName() const override { return *_id.Value(); }
    std::string ShortCode() const override { return "t"; }

private:
    void InstallContextBindings(Container& container) override
    {
        // Run is not reached when the setup throws, so the run is recorded here. Otherwise its
        // word would not be used up, and each new attempt would break again.
        if (runs.size() < scriptedRuns.size() && scriptedRuns[runs.size()] == "break")
        {
            runs.push_back(*_id.Value());
            throw std::runtime_error("The game is broken.");
        }
        container.Bind<ScriptedGameController, IGameController>();
    }

    GameId _id;
};
COMPONENT(ScriptedGameContext, GameContext, _id)
}

StartupTest::StartupTest(std::vector<std::string> script, const char* savedState)
    : ShellTest({.Assets = GameAssets, .Games = {}})
{
    scriptedRuns = std::move(script);
    runs.clear();
    if (savedState)
    {
        // Written here and not earlier, because the folder is known from the engine that the base
        // class has made.
        std::ofstream(GetEngine().Options().DataFolder / "save_state.json") << savedState;
    }
}

void StartupTest::AwaitRuns(std::size_t count)
{
    constexpr const char* selection = "CarouselGameSelectionUIRoot/_dailyMixContainer";
    // The list counts only while no run has begun, so a saved game that starts by itself needs no
    // taps.
    Await([&] { return runs.size() >= count || (runs.empty() && IsShown(selection)); }, "the game runs",
          SecondsToStart);
    if (runs.empty())
    {
        Tap("_dailyMixContainer/examplegame");
        Tap("SingleGameUI/_playButton");
    }
    Await([&] { return runs.size() >= count; }, "the game runs", SecondsToStart);
    Advance(1);
}

const std::vector<std::string>& StartupTest::Runs()
{
    return runs;
}
}

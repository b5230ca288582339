#pragma once

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Testing/GameTest.h"

namespace Corvalenta::Application
{
// The whole application, from its first scene on, with two games whose runs the test scripts: "ExampleGame" and "Home".
class StartupTest : public GameTest
{
public:
    // `script` says what each run does: the game that it names as the next, "fail", or "break" before it begins. Those
    // after them play on.
    // `savedState` is what the player's file says.
    explicit StartupTest(std::vector<std::string> script = {}, const char* savedState = nullptr);

    void RestartApplication();

    // Until that many games have begun.
    void AwaitRuns(std::size_t count);
    // All that have begun, by their ids.
    static const std::vector<std::string>& Runs();

    // What analytics were told since the application started.
    std::vector<std::string> Reports() const;
    bool HasReported(const std::string& report) const;
    // The first of these reports that was not sent after those before it; other features may report in between.
    std::string FirstMissing(const std::vector<std::string>& reportsInOrder) const;

    ApplicationSaveState Saved() const { return Record<ApplicationSaveState>("save_state.json"); }

private:
    void AddGames();

    TemporaryFolder _assets;
    std::size_t _firstLine = 0;
};
}

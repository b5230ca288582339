#pragma once

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Testing/GameTest.h"

namespace Corvalenta::Application
{
class SaveStateCommand;

struct ShellOptions
{
    // Members of the player's file, without the braces: R"("PremiumCurrency": 30, "SoftCurrency": 5)".
    std::string SavedState{};
    // For `AddAssets`.
    std::string Assets{};
    // They do nothing but uncover the screen. The first one is being played; without any, the test brings its own
    // games and waits for them itself.
    std::vector<std::string> Games{"ExampleGame"};
    EngineOptions Engine{};
    // As `ExpectError`, also for those that are logged while the application starts.
    std::vector<std::string> ExpectedErrors{};
    // A game of the test's own floor that is being played instead; the test waits for it itself. `Games` are then there
    // to be left for, once they are among the `UnlockedGames`.
    std::string RealGame{};
    // Besides the player's file, such as that game's record.
    PlayersFiles Files{};
};

// The whole application with all its real features, for a player who has given his consent and is in a game.
//
//     ShellTest shell{{.SavedState = R"("PremiumCurrency": 30)"}};
//     Task<> visit = shell.Get<IShopController>().ShowShop("test", {});
//     shell.Tap("ShopUI/_closeButton");
//     shell.Finish(std::move(visit));
//     EXPECT_TRUE(shell.HasReported(R"(shop_open {"source":"test.shop"})"));
class ShellTest : public GameTest
{
public:
    explicit ShellTest(ShellOptions options = {}) : GameTest(options.Engine.Start, options.Engine, options.Files)
    {
        Begin(options);
    }

    // Any service of the application. It ends with a restart.
    template <class T>
    T& Get() const
    {
        return ApplicationServices().Resolve<T>();
    }

    // Plays on until the task is done, and gives its result or throws its error.
    template <class T>
    T Finish(Task<T> task, double limit = 20)
    {
        Await([&] { return task.IsDone(); }, "the task is done", limit);
        task.GetPromise()->RethrowError();
        return task.GetPromise()->Take();
    }
    void Finish(Task<> task, double limit = 20);

    // With the same files and assets, until the game runs again.
    void RestartApplication();

    // As it is in memory, and as it is in the file.
    const ApplicationSaveState& State() const;
    ApplicationSaveState Saved() const { return Record<ApplicationSaveState>("save_state.json"); }
    bool Modify(const SaveStateCommand& command) const;

    // What analytics were told since the application started, each line beginning with "Analytics: ".
    std::vector<std::string> Reports() const;
    bool HasReported(const std::string& report) const;
    // The first of these reports that was not sent after those before it; other features may report in between.
    std::string FirstMissing(const std::vector<std::string>& reportsInOrder) const;
    // How many lines of the log contain the text.
    int CountLogged(std::string_view text) const;

    // One after the other, within a frame each. He aims before he sees what the first tap does.
    void TapHastily(const std::vector<Spot>& spots, double secondsBetween = 0.001);
    // The lowest first, without the bottom bar and what only passes by.
    std::string OpenScreens() const;

    // For people, into a folder that the environment variable PICTURES names.
    void SavePicture(const std::string& name) const;

private:
    void Begin(const ShellOptions& options);
    void AwaitIdleGame();

    bool _awaitsIdleGame = false;
    std::size_t _firstLine = 0;
};
}

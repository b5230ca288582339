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
    // Members of the player's saved record, without the outer braces: R"("PremiumCurrency": 30, "SoftCurrency": 5)".
    std::string SavedState{};
    // Assets that only this test needs, as for `AddAssets`.
    std::string Assets{};
    // Games that do nothing but hide the loading screen. The first one is running when the test begins. If the list is
    // empty, the test provides games of its own, and waits for them itself.
    std::vector<std::string> Games{"ExampleGame"};
    EngineOptions Engine{};
    // Like `ExpectError`, but also for errors that are logged while the application starts.
    std::vector<std::string> ExpectedErrors{};
    // A real game that runs at the beginning instead of the first of `Games`. The test must wait for it itself. It can
    // leave this game for one of `Games`, if that is among the saved `UnlockedGames`.
    std::string RealGame{};
    // Other files of the player, such as the record of `RealGame`.
    PlayersFiles Files{};
};

// Runs the whole application with all its real features. The player has consented to everything, and is in a game.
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

    // Any service of the application. References to it become invalid when the application restarts.
    template <class T>
    T& Get() const
    {
        return ApplicationServices().Resolve<T>();
    }

    // Runs the application until the task is done, and returns its result or throws its error. Fails the test after
    // `limit` seconds.
    template <class T>
    T Finish(Task<T> task, double limit = 20)
    {
        Await([&] { return task.IsDone(); }, "the task is done", limit);
        task.GetPromise()->RethrowError();
        return task.GetPromise()->Take();
    }
    void Finish(Task<> task, double limit = 20);

    // Restarts the application with the same files and assets, and returns when one of `Games` runs again. For other
    // games, the test must wait itself.
    void RestartApplication();

    // The player's record: `State` as it is in memory, `Saved` as it is in the file.
    const ApplicationSaveState& State() const;
    ApplicationSaveState Saved() const { return Record<ApplicationSaveState>("save_state.json"); }
    bool Modify(const SaveStateCommand& command) const;

    // The reports to analytics since the test began or last called `RestartApplication`. Each line begins with
    // "Analytics: ".
    std::vector<std::string> Reports() const;
    bool HasReported(const std::string& report) const;
    // Looks for the given reports in the given order; there may be others in between. Returns the first one that is
    // missing, or an empty text.
    std::string FirstMissing(const std::vector<std::string>& reportsInOrder) const;
    // The number of lines in the log that contain `text`.
    int CountLogged(std::string_view text) const;

    // Taps all spots one after the other, each within one frame. All of them are located before the first tap, as by a
    // player who does not wait to see what that one does.
    void TapHastily(const std::vector<Spot>& spots, double secondsBetween = 0.001);
    // The names of the open screens, from the lowest to the highest, each followed by a space. The bottom bar and
    // screens that close by themselves are left out.
    std::string OpenScreens() const;

    // Saves a picture for people to look at, if the environment variable PICTURES names a folder.
    void SavePicture(const std::string& name) const;

private:
    void Begin(const ShellOptions& options);
    void AwaitIdleGame();

    bool _awaitsIdleGame = false;
    std::size_t _firstLine = 0;
};
}

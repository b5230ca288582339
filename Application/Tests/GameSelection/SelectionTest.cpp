/*
 * Builds a running application around a made-up set of games and gives tests the steps to restart
 * it, set its time and walk through its list of games. The constructor turns the options into
 * asset entries for the shell, then writes the remote configuration and the player's file into the
 * data folder, and only then waits for the game to run. StartAgain follows the same order: write,
 * restart, wait. Times count from FirstStart, which is both the clock's start and the saved first
 * session.
 */
#include "Application/Tests/GameSelection/SelectionTest.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <fstream>

namespace Corvalenta::Application
{
// The unlocking tests use a game's index here for their tables of minutes and prices too, so the
// three must keep the same order and length. RovivOvoduze and RoziRuriz share the short code "Ro".
const Lines AllGames{"RaraDuvavad", "GrowthEater",     "DedozIvozir", "Home",        "RovivOvoduze", "VerurAvivezer",
                     "ZazerOrivuv", "DodorEvovuv",     "RiviRuzozu",  "ZiruvAridi",  "RiruRazadav",  "GameHub",
                     "TownMerge",   "DivirazuDadevod", "RozIderuvu",  "ZiviVevuzer", "RoziRuriz",    "VarIvur",
                     "ExampleGame"};

namespace
{
// One game: {0} is its id, {1} the color of the ground in its picture, and {2} the angle of the house there.
constexpr const char* GameAssets = R"(
    {{ "key": "{0}/Context", "template": {{
        "IdleGameContext": {{ "id": "{0}", "shortCode": "{0:.2}", "gamePreviewConfig": "{0}/Preview" }} }} }},
    {{ "key": "{0}/Preview", "GamePreviewConfig": {{ "description": "All about {0}, and how to win at it.",
        "gameBanner": "{0}/Picture", "gameIcon": "{0}/Picture", "gameLoadingScreen": "{0}/Picture",
        "gameSelectionSprites": ["{0}/Picture"], "shareLinkUrl": "https://games.example/{0}" }} }},
    {{ "key": "{0}/Picture", "template": {{ "name": "PictureOf{0}", "UIElement": {{ "anchors": "Fill" }},
        "ModelView": {{ "model": "{0}/Scene" }} }} }},
    {{ "key": "{0}/Scene", "template": {{ "Environment": {{}}, "children": [
        {{ "position": [0, 4, -8], "rotation": [18, 0, 0], "Camera": {{ "lens": {{ "fieldOfView": 40 }} }} }},
        {{ "MeshRenderer": {{ "shape": "Plane", "size": [40, 1, 16], "color": "{1}" }} }},
        {{ "base": "Models/House", "rotation": [0, {2}, 0] }} ] }} }})";

// Makes one JSON list of the caller's entries and four entries for each game. The game at index 1,
// GrowthEater by default, gets the code "Gr", ground "Sand" and a house turned by 190 degrees.
ShellOptions ShellWith(const SelectionOptions& options)
{
    constexpr const char* grounds[] = {"Grass", "Sand", "Water", "Snow", "Soil"};
    std::string assets = options.Assets;
    for (std::size_t i = 0; i < options.Games.size(); ++i)
    {
        // The caller's entries may be empty, and a comma at the head of the list would spoil the
        // JSON.
        assets += assets.empty() ? "" : ",";
        assets += fmt::format(GameAssets, options.Games[i], grounds[i % std::size(grounds)], 150 + i * 40);
    }
    return {.Assets = "[" + assets + "]", .Games = {}, .Engine = {.Clock = {.Start = SelectionTest::FirstStart}}};
}
}

SelectionTest::SelectionTest(const SelectionOptions& options) : ShellTest(ShellWith(options))
{
    // Each stream is a temporary that closes at the end of its statement, so both files are
    // complete before AwaitGame lets the application go on.
    const std::filesystem::path& folder = GetEngine().Options().DataFolder;
    std::ofstream(folder / "remote_config.json") << options.RemoteValues;
    std::ofstream(folder / "save_state.json") << fmt::format(
        R"({{ "LastSavedVersion": "1.0.0", "FirstSessionStartTime": "{}", "CurrentGame": "{}",
              "FirstTimeUserExperienceSaveState": {{ "FirstGame": "{}" }}{}{} }})",
        FirstStart.ToString(), options.CurrentGame, options.FirstGame, options.SavedState.empty() ? "" : ", ",
        options.SavedState);
    AwaitGame();
}

void SelectionTest::AwaitGame()
{
    const auto isStart = [](const std::string& report) { return report.starts_with("Analytics: start_game "); };
    Await([&] { return std::ranges::any_of(Reports(), isStart); }, "the game runs", 20);
    Advance(0.5);
}

void SelectionTest::StartAgain(const std::string& remoteValues)
{
    std::ofstream(GetEngine().Options().DataFolder / "remote_config.json") << remoteValues;
    RestartApplication();
    AwaitGame();
}

void SelectionTest::SetMinutes(double minutes)
{
    // Sets the time outright instead of adding to it: 1.9 and then 5 gives five minutes after the
    // first start, not 6.9.
    GetEngine().GetClock().SetUtcNow(FirstStart + TimeSpan::FromMinutes(minutes));
}

const IGameInfo& SelectionTest::Info(const std::string& game) const
{
    return *Get<IGameInfoProvider>().GetGameInfo(GameId(game));
}

void SelectionTest::OpenSelection(CancellationToken ct)
{
    Get<IUniversalBottomMetaBarController>().ShowGameSelection(std::move(ct)).Forget();
    Advance(1.5);
}

void SelectionTest::OpenPage(const std::string& game)
{
    const UIElement& card = *UISystem::Find("_allGamesContainer/" + game);
    // A long list reaches beyond the screen, so the card is brought into view before the tap.
    card.GetNode().GetAbove<ScrollView>(Search::All)->SetPositionTo(card);
    Tap(card.GetNode());
    Advance(1);
}

void SelectionTest::Scroll(float units)
{
    // The drag begins on the side that leaves it room: 600 units go from 500 to 1100, and -600
    // from 1300 to 700.
    const Vector2 from(540, units > 0 ? 500 : 1300);
    Drag(from, from + Vector2(0, units), /*seconds=*/1);
    Advance(1.5);
}
}

/*
 * Checks that restarts neither strand a player in the Game House's tutorial nor upset the payments
 * of the star pass. For the tutorial, each round lets half a second pass, looks at the screen and
 * does the one thing that is asked for next. The functions keep nothing in mind between rounds, so
 * they can go on from wherever a restart has left the player. The helpers that run the rounds
 * answer with a text, which is empty if all went well.
 */
#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/MetaPlay.h"

#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
constexpr const char* Hub = "GameHub";

bool CanTouch(const Spot& spot)
{
    return spot.Look().Obstacle.empty();
}

// The path of the button that is highlighted on a room's card. Empty if there is none.
std::string FindHighlightedButton()
{
    constexpr int roomsOfTutorial = 2;
    // Without a highlight the loop ends at once, so a button is not tapped merely because it can
    // be touched. With one, the first button that can be touched is taken for the highlighted one,
    // the first room's before the second's.
    for (int room = 0; FindOnScreens<Application::HighlightUIRoot>() && room < roomsOfTutorial; ++room)
    {
        for (const char* part : {"_buildButton", "_assignGameButton", "_playGameButton"})
        {
            if (const std::string button = GameHub::CardPart(room, part); CanTouch(button))
            {
                return button;
            }
        }
    }
    return {};
}

// Does one thing for each call and returns, since a tap may change the whole screen. The closing
// message comes first, then a highlighted button, then the list of games, and walking last.
void ObeyInHouse(Player& player)
{
    constexpr const char* done = "TutorialCompleteMessageUI/_continueButton";
    const std::string button = CanTouch(done) ? done : FindHighlightedButton();
    if (!button.empty())
    {
        player.Tap(button);
        return;
    }
    if (player.IsShown("GameSelectionUI/_itemContainer"))
    {
        player.Tap(FindNode("GameSelectionUI")->FindBelow("_itemContainer")->Child(0));
        return;
    }
    // Something lies over the house, so he cannot walk. The next round looks again.
    if (!CanTouch(Spot::TouchArea()))
    {
        return;
    }
    for (const auto* target : FindAllInScenes<Shared::WaypointGuideTarget>(Search::Active))
    {
        if (target->IsWaypointActive().Get())
        {
            GameHub::WalkInHouse(player, target->GetNode().Position());
            // One waypoint for each round: after the walk another one may be active.
            break;
        }
    }
    player.Stand(0.5);
}

// The returned function holds a reference, so the player must outlive it.
Shared::Round ObeyInHub(Player& player)
{
    return [&player]
    {
        player.Advance(0.5);
        if (Shared::IsRunning(Hub))
        {
            // The hub may be running before its house exists.
            player.Await([] { return GameHub::FindHouse(); }, "there is a house", 30);
            ObeyInHouse(player);
            return;
        }
        // The tutorial can send him into another game. He stays there for a while and then returns
        // by the list of games.
        player.Advance(3);
        player.Back();
        player.Await(Shared::IsSelectionReady, "the list of games opens");
        Shared::LeaveForGame(player, Hub);
    };
}

// The saved state of the hub is read only while the hub runs. A message seen there does not end
// the lessons as long as he is in another game.
bool IsHubExplained()
{
    auto& saveState = Application::ApplicationServices().Resolve<Application::ISaveStateController>();
    return Shared::IsRunning(Hub) && GameHub::GetGameHubSaveState(saveState).HasSeenTutorialCompleteMessage;
}

TEST(HubRestarts, LeaveAWayToTheEndOfTheTutorial)
{
    // The Game House opens after other games, and its rooms are for them.
    const Shared::Lessons lessons{
        .Game = Hub,
        .Begin = &ObeyInHub,
        .AreOver = &IsHubExplained,
        .Files = {{"save_state.json", R"({ "LastSavedVersion": "1.0.0", "CurrentGame": "gamehub",
                                           "UnlockedGames": ["gamehub", "examplegame", "home"] })"}}};
    EXPECT_EQ(Shared::CheckTutorialRestarts(lessons), "");
}

TEST(ShellRestarts, PayEachStepOfTheStarPassOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZazerOrivuv",
                                     .Steps = {"MissionRoadSaveState", "CompletedStepsCount"},
                                     .File = "save_state.json",
                                     .AfterRound = Shared::ClaimStarPassRewards,
                                     .ByChance = {"coins"}}),
              "");
}
}
}

/*
 * Plays the hub's tutorial as a player would, by walking and tapping, from records that put him at
 * a chosen step. A test describes his games, rooms, chests, prices and flags in the options of
 * `HubTest`, waits for the house, acts, and checks the saved state and the events that were
 * reported. Steps report a start and an end, so a start without an end marks a step that is still
 * running. `TutorialEvents` joins the names into one text, so a comparison covers their order and
 * also finds events that should not be there.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GameHub/Tests/HubTest.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Shared/Testing/MetaPlay.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <string_view>

namespace Corvalenta::GameHub
{
namespace
{
// Members of the hub's record, for a player who has followed the tutorial up to this step.
const std::string FirstGamePlayed =
    R"("HasSeenFirstRoomAssignmentTutorial": true, "HasSeenFirstGamePlayTutorial": true)";
// Both constants are lists of JSON members without braces, so that one can be continued with a
// comma. This one must stay below `FirstGamePlayed`, because it is built from it when the program
// starts.
const std::string AskedForSecondGame = FirstGamePlayed + R"(, "HasSeenSecondRoomAssignmentTutorial": true)";

// Taps a button in the box of the chest that is selected, which lies on top of the others.
void TapInBox(HubTest& hub, const char* button = "_openNowButton")
{
    // Callers have often only just brought the player to a stand, so the box gets time to appear
    // before it is tapped.
    hub.Advance(1.5);
    hub.Tap(*FindNode("_overlayContainer")->Children().back()->FindBelow(button));
}

// The names of the tutorial's reported events, in order and without their prefix.
std::string TutorialEvents(const HubTest& hub)
{
    constexpr std::string_view prefix = "Analytics: gh_tut_";
    std::string events;
    for (const std::string& report : hub.Reports())
    {
        if (report.starts_with(prefix))
        {
            // The name ends at the next blank, so "Analytics: gh_tut_start_first_chest {}" gives
            // "start_first_chest ". If there is no blank, `find` returns `npos` and `substr` takes
            // the rest of the report.
            events += report.substr(prefix.size(), report.find(' ', prefix.size()) - prefix.size()) + " ";
        }
    }
    return events;
}

TEST(GameHubTutorial, ANewcomerIsLedFromHisFirstRoomIntoAFriendsGame)
{
    HubTest hub{{.Games = {"home"}, .Flags = WholeTutorial}};
    // The walking and tapping is that of the play-through registered as "GameHub". The test itself
    // only examines the reports and the state that are left afterwards.
    PlayThrough::Find("GameHub")->Play(hub);

    EXPECT_EQ(TutorialEvents(hub),
              "start_unlock_first_room end_unlock_first_room start_build_first_room end_build_first_room "
              "start_assign_first_game end_assign_first_game start_play_first_game end_play_first_game "
              "start_unlock_second_room end_unlock_second_room start_build_second_room end_build_second_room "
              "start_try_assign_second_game end_try_assign_second_game start_send_player_to_exit "
              "end_send_player_to_exit start_play_friends_game end_play_friends_game "
              // A player who still has only one game is sent to the exit again, and then only looks around.
              "start_send_player_to_exit end_send_player_to_exit start_play_friends_game ");
    // The first game started before the player was led to the second room, although that is free. The Game House does
    // not count as a second game, so he was sent to a friend.
    EXPECT_EQ(hub.FirstMissing(
                  {R"(gh_room_play_game {"id":"room-1","game_id":"home"})", R"(gh_room_build_complete {"id":"room-2"})",
                   R"(gh_visit_list_result {"result":"visit"})", R"(gh_visit_player {"id":"Marisol"})",
                   R"(gh_visit_player_like {"id":"Marisol"})", R"(gh_visit_player_exit {"id":"Marisol"})"}),
              "");
    EXPECT_TRUE(hub.State().FirstTimeUserExperienceSaveState->HasSeenGameHubSecondPhase);
    EXPECT_EQ(hub.Get<Application::IGameUnlockingController>().GetUnlockedGames().size(), 2u)
        << "a friend's game does not become the player's own";
}

TEST(GameHubTutorial, ARegularOpensAChestEndsTheTutorialHurriesABuildAndLeavesByTheBackKey)
{
    // Each part of this record serves one stage: the free chest at the first stand, room 1 as the
    // place for a second game, and room 2 as the build that is hurried.
    HubTest hub{{.State = R"("PremiumCurrency": 100, )" + Chests({FreeChest, GemChest}),
                 .Games = {"home", "examplegame"},
                 .Flags = AskedForSecondGame,
                 .Rooms = {Built(0, "examplegame"), Built(1), Building(2)}}};
    // Stays in effect through `OnWaiting` for all later waits, until that is cleared before the
    // player leaves.
    Shared::DealWithMetaLayer(hub);
    AwaitHouse(hub);
    WalkInHouse(hub, BeforeStand(0));
    TapInBox(hub);
    hub.Advance(1);
    AwaitHouse(hub);

    // Room 0 already has a game, so assigning "home" to room 1 is the second assignment and brings
    // up the message that completes the tutorial.
    EnterRoom(hub, 1);
    hub.Tap(CardPart(1, "_assignGameButton"));
    hub.Tap("GameSelectionUI/home");
    hub.Tap("TutorialCompleteMessageUI/_continueButton");
    AwaitHouse(hub);
    EXPECT_EQ(
        TutorialEvents(hub),
        "start_first_chest end_first_chest start_assign_second_game end_assign_second_game show_complete_message ");
    EXPECT_TRUE(hub.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);

    hub.SetTimeLeft(50);
    EnterRoom(hub, 2);
    Shared::WatchRewardedAd(hub, CardPart(2, "_watchAdButton"));
    hub.Advance(1);
    // Of the 50 minutes set above, 50 - 30 = 20 are left, and after a further second the text
    // begins with 19.
    EXPECT_TRUE(hub.TextOf(CardPart(2, "_maximizedTimerText").c_str()).starts_with("19m")) << "30 minutes less";

    // Read only now, because the chest opened earlier may have changed the 100 gems of the start.
    // The check below then measures nothing but the price of skipping.
    const int gems = hub.State().PremiumCurrency;
    hub.Tap(CardPart(2, "_skipTimerButton"));
    hub.Advance(1);
    EXPECT_EQ(hub.State().PremiumCurrency, gems - 30);
    EXPECT_TRUE(hub.Hub().IsRoomUnlocked(2));
    EXPECT_TRUE(hub.Hub().HasSeenTutorialCompleteMessage);

    hub.OnWaiting = nullptr; // ends `DealWithMetaLayer`
    hub.LeaveByBackKey();
}

TEST(GameHubTutorial, StepsThatCannotBeFinishedAreLeftOut)
{
    // Each case puts the player before a step and takes away something that the step needs.
    // `Prices(10, 10)` also appears in cases about other steps, where buying a room must not begin
    // in its place. In "no game for the second room", both games already have a room, so none is
    // left for room 1.
    const struct
    {
        const char* Name;
        HubOptions Options;
    } cases[] = {
        {"no coins for the first room", {.Flags = WholeTutorial, .Assets = Prices(10, 10)}},
        {"no coins for the second room",
         {.State = R"("FirstTimeUserExperienceSaveState": {"HasSeenGameHubSecondPhase": true})",
          .Flags = FirstGamePlayed,
          .Rooms = {Built(0)},
          .Assets = Prices(10, 10)}},
        {"no game for the first room",
         {.Games = {"gone"}, .Flags = WholeTutorial, .Rooms = {Built(0)}, .Assets = Prices(10, 10)}},
        {"no game for the second room",
         {.Games = {"home", "examplegame"},
          .Flags = AskedForSecondGame,
          .Rooms = {Built(0, "home"), Built(1), Built(2, "examplegame")}}},
        {"no door", {.Flags = AskedForSecondGame, .Rooms = {Built(0)}, .Assets = Prices(10, 10)}},
        {"a chest without a stand",
         {.State = Chests({NoChest, NoChest, NoChest, FreeChest}), .Flags = WholeTutorial, .Assets = Prices(10, 10)}},
    };
    for (const auto& c : cases)
    {
        HubTest hub{c.Options};
        AwaitHouse(hub);
        // Gives a step the time to begin, since right after the start an empty list of events
        // would prove little.
        hub.Advance(0.5);
        EXPECT_EQ(TutorialEvents(hub), "") << c.Name;
    }
}

TEST(GameHubTutorial, NoSwipeMovesTheCardThatAloneCanBeTouched)
{
    HubTest hub{{.Games = {"home"}, .Flags = WholeTutorial, .Rooms = {Built(0)}}};
    AwaitHouse(hub);
    EnterRoom(hub, 0);
    hub.Tap(CardPart(0, "_assignGameButton"));
    // `Press` leaves the finger down, which is why it can be found in `Fingers` below and moved on
    // from there.
    hub.Press("GameSelectionUI/home");
    const Node& card = *FindNode("GameSelectionUI")->FindBelow("home");
    const Vector3 place = card.Position();

    Input& input = hub.GetEngine().Get<Input>();
    const Finger finger = input.Fingers().at(0);
    // Keeps the identifier of the finger that is already down, so that this is a drag of the
    // pressed card and not a new touch.
    input.Post(FingerMove{finger.Id, finger.Position + Vector2(0, 300)});
    hub.Advance(0.1);
    EXPECT_EQ(card.Position(), place);
}

TEST(GameHubTutorial, WhoClosesTheListOfGamesCanPlayAndVisitAndIsAskedAgainNextTime)
{
    // Covers the player who is asked for the first time as well as the one whose record says that
    // he was asked before.
    for (const std::string& flags : {FirstGamePlayed, AskedForSecondGame})
    {
        SCOPED_TRACE(flags);
        HubTest hub{{.Games = {"home", "examplegame"}, .Flags = flags, .Rooms = {Built(0, "home"), Built(1)}}};
        AwaitHouse(hub);
        EnterRoom(hub, 1);
        hub.Tap(CardPart(1, "_assignGameButton"));
        hub.Tap("GameSelectionUI/_closeButton");
        hub.Advance(1);

        // Goes to the door first and then into the first room, to show that closing the list has
        // left neither of them blocked.
        WalkInHouse(hub, FrontDoor);
        hub.Tap("SocialPlayerListUI/_closeButton");
        hub.Advance(1);
        EnterRoom(hub, 0);
        hub.Tap(CardPart(0, "_playGameButton"));
        hub.AwaitGame("home");
        EXPECT_FALSE(hub.Hub().HasAssignedASecondGameOnce) << "so this step of the tutorial is not over";
    }
}

TEST(GameHubTutorial, OnlyTheDoorEndsTheHintToVisitOthers)
{
    HubTest hub{{.Games = {"home"}, .Flags = AskedForSecondGame, .Rooms = {Built(0, "home"), Built(1)}}};
    AwaitHouse(hub);
    EnterRoom(hub, 0);
    EXPECT_NE(Spot(CardPart(0, "_playGameButton")).Look().Obstacle, "") << "no card opens meanwhile";

    // With a second game the reason for the hint is gone, yet the step must go on: the events
    // still show its start alone.
    hub.Get<Application::IGameUnlockingController>().UnlockSpecificGame(Application::GameId("examplegame"));
    hub.Advance(1);
    EXPECT_EQ(TutorialEvents(hub), "start_send_player_to_exit ");

    WalkInHouse(hub, FrontDoor);
    hub.Advance(1);
    // Reaching the door ends the step, and the next one starts at once, because there is now a
    // second game to assign.
    EXPECT_EQ(TutorialEvents(hub), "start_send_player_to_exit end_send_player_to_exit start_assign_second_game ");
}

TEST(GameHubTutorial, TheFreeChestIsHighlightedWhereverThePlayerStandsAndNothingIsSoldMeanwhile)
{
    HubTest hub{
        {.State = R"("PremiumCurrency": 30, "FirstTimeUserExperienceSaveState": {"HasSeenChestSlotTutorial": true}, )" +
                  Chests({FreeChest, GemChest}),
         .Flags = WholeTutorial}};
    AwaitHouse(hub);
    // He stands where the first room is sold for a whole second, and still no room may be added
    // while the chest has its turn.
    hub.Put(PadOf(0));
    hub.Advance(1);
    EXPECT_TRUE(hub.Hub().Rooms.empty());

    // He stands at the chest for gems, but the box that opens must be that of the free chest at
    // the other stand.
    hub.Put(BeforeStand(1));
    TapInBox(hub);
    Shared::DealWithMetaLayer(hub);
    hub.Await([&] { return hub.Hub().HasSeenSecondChestTutorial; }, "the chest is open", 30);
    // The check allows for more than 30, since a chest may give gems. Fewer would mean that the
    // chest for gems had been paid for.
    EXPECT_GE(hub.State().PremiumCurrency, 30);
    EXPECT_TRUE(hub.State().ChestUnlocks->ChestUnlockSlots->at(1).Data) << "the chest for gems is still there";
    // The chest at which he stands has its turn.
    TapInBox(hub, "_startOpenButton");
}

TEST(GameHubTutorial, TheArrowPointsAtAStandWithAChest)
{
    // The first slot is empty, so an arrow that simply pointed at the first stand would fail here.
    HubTest hub{{.State = Chests({NoChest, FreeChest}), .Flags = WholeTutorial}};
    AwaitHouse(hub);
    const auto targets = FindAllInScenes<Shared::WaypointGuideTarget>(Search::Active);
    const auto target = std::ranges::find_if(targets, [](const auto* one) { return one->IsWaypointActive().Get(); });
    // Must be an `ASSERT`, which leaves the test, because the next check dereferences the
    // iterator.
    ASSERT_NE(target, targets.end());
    EXPECT_LT(glm::distance((*target)->Position(), BeforeStand(1)), 0.1f);
}

TEST(GameHubTutorial, AChestThatFailsToOpenEndsItsTutorialWithoutTheFlag)
{
    HubTest hub{{.State = Chests({GemChest}), .Flags = WholeTutorial}};
    AwaitHouse(hub);

    // The chest needs an hour, and has two minutes left when the player comes. So he could open it for nothing.
    auto& slots = hub.Get<Application::IChestUnlockSlotsController>();
    hub.SetTimeLeft(60);
    // `Finish` sees the scheduling through, so that the chest is already counting down when its
    // time is cut to two minutes.
    hub.Finish(slots.TrySchedulingChest(*slots.GetChestUnlockSlots().front(), {}));
    hub.SetTimeLeft(2);
    hub.Advance(1.5);
    hub.Put(BeforeStand(0));
    hub.Advance(1.5);

    // The clock goes back: the chest costs gems again, and he has none.
    hub.SetTimeLeft(50);
    TapInBox(hub);
    Shared::DealWithMetaLayer(hub);
    hub.Advance(1);
    AwaitHouse(hub);
    // The end is reported and the next step begins although the chest was not opened. The end
    // event alone is therefore no proof of success, which only the flag below records.
    EXPECT_EQ(TutorialEvents(hub), "start_first_chest end_first_chest start_unlock_first_room ");
    EXPECT_FALSE(hub.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);
}
}
}

/*
 * Plays longer stretches of the hub: leaving it from awkward moments, walking against walls and
 * corners, reading the hints, and visiting friends again and again. Each test starts a HubTest
 * with the rooms from TwoRooms or AllRooms or with a broken house, waits, steers the player and
 * then looks at the scene, the log or the counters of the engine. Apart from the first error case,
 * AwaitHouse has to come before the player is moved, because there is no house to walk in until
 * then.
 */
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/World.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Tweens/Tween.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GameHub/Tests/HubTest.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <string>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
// The first of these is the spare one: TwoRooms places only examplegame, so home can still be put
// into a room or started from outside.
const std::vector<std::string> TwoGames{"home", "examplegame"};

Vector3 PlayerPosition()
{
    // Searched for afresh on every call, so it also works after the scene has been replaced.
    return FindNode("Player")->FindBelow("Character")->Position();
}

// Only the first room has a game.
const std::vector<std::string>& TwoRooms()
{
    // Made on the first call and shared by the tests. Whoever wants to add a room has to copy it
    // first, as the test of the coin pile does.
    static const std::vector rooms{Built(0, "examplegame"), Built(1)};
    return rooms;
}

// Twelve finished rooms without games, so no locked room stands in the way of the walking tests.
std::vector<std::string> AllRooms()
{
    std::vector<std::string> rooms;
    for (int room = 0; room < 12; ++room)
    {
        rooms.push_back(Built(room));
    }
    return rooms;
}

TEST(GameHubLeaving, AnotherGameCanBeChosenAtAnyMoment)
{
    const struct
    {
        const char* Name;
        const char* Flags;
        // A plain function pointer is enough, because the lambdas capture nothing and get the hub
        // as their argument.
        void (*Reach)(HubTest&); // plays until the moment to leave
    } cases[] = {
        {"behind the cover", NoTutorial,
         [](HubTest& hub) { hub.Await([] { return FindHouse() != nullptr; }, "the scene is there"); }},
        {"with coins on a pad", NoTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Put(PadOf(3));
             hub.Advance(0.5);
         }},
        {"in the list of friends", NoTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Put(FrontDoor);
             hub.Advance(1);
         }},
        {"at a friend's", NoTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             VisitFirstFriend(hub);
             hub.Advance(6);
         }},
        {"choosing a room's game", NoTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Put(RoomCenter(1));
             hub.Tap(CardPart(1, "_assignGameButton"));
             hub.Advance(1);
         }},
        {"going into a game", NoTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Put(RoomCenter(0));
             hub.Tap(CardPart(0, "_playGameButton"));
             hub.Advance(0.5);
         }},
        {"led by the tutorial", WholeTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Advance(1);
         }},
        {"under its highlight", WholeTutorial,
         [](HubTest& hub)
         {
             AwaitHouse(hub);
             hub.Put(RoomCenter(0));
             hub.Advance(2);
         }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        HubTest hub{{.State = R"("SoftCurrency": 90)", .Games = TwoGames, .Flags = c.Flags, .Rooms = TwoRooms()}};
        c.Reach(hub);
        // Raised from outside the house, wherever the player is at that moment, so each way of
        // waiting inside the hub has to give way to it.
        hub.Get<Application::IGameSelectionController>().NextGameRequested().Raise(Application::GameId("home"));

        // The shell ends a game that does not listen, but only after a second.
        EXPECT_TRUE(hub.AdvanceUntil([] { return !FindHouse(); }, 0.9));
        hub.AwaitGame("home");
        hub.Advance(3);
        // Coins that lay on a pad must be back: the second case leaves in the middle of a payment
        // and still ends with 90.
        EXPECT_EQ(hub.Coins(), 90);
        // A blocker or a screen left behind by the hub would make the next game unusable.
        EXPECT_EQ(hub.Get<Application::IUIBlockerController>().CurrentBlockType(), Application::UIBlockType::None);
        EXPECT_FALSE(hub.Get<Application::IUIController>().HasBlockingUIRoots());
        // Each visit that was begun must also be reported as ended. In the cases without a visit
        // both counts are zero.
        EXPECT_EQ(hub.CountLogged("gh_visit_player {"), hub.CountLogged("gh_visit_player_exit {"));
    }
}

TEST(GameHubLeaving, WithoutAHouseOneErrorIsLoggedAndTheBackKeyWorks)
{
    // Replaces the entry of the house config by one that has a key and nothing else, so there is
    // no house to build.
    HubTest hub{{.Games = TwoGames, .Assets = R"({"key": "GameHub/HouseConfig"})"}};
    hub.ExpectError("The game hub has no");
    // Long enough to show that the error is logged once and not repeated while the game goes on
    // running.
    hub.Advance(8);
    EXPECT_EQ(hub.CountLogged("The game hub has no"), 1);
    hub.LeaveByBackKey();
}

TEST(GameHubWalking, WhoPushesStraightAtAWallWithADoorGetsThrough)
{
    HubTest hub{{.Games = TwoGames, .Rooms = AllRooms()}};
    AwaitHouse(hub);
    constexpr float insideRoom = 5.8f;
    for (const int room : {0, 1, 5, 7})
    {
        // Even rooms lie to the left of the corridor and odd ones to the right. The sign mirrors
        // the start, the push and the check, so one bound serves both sides: -6 in a left room
        // becomes 6, which is above 5.8.
        const float side = room % 2 == 0 ? -1 : 1;
        for (const float besideDoor : {-4.0f, -3.0f, -2.2f, 0.0f, 1.5f, 2.2f})
        {
            SCOPED_TRACE(fmt::format("room {}, {}", room, besideDoor));
            // Starts in the corridor, shifted along the wall by up to four units from the middle
            // of the room, and then pushes straight at the wall.
            hub.Put({side * 1.8f, 0, RoomCenter(room).z + besideDoor});
            hub.Steer(side, 0);
            hub.Advance(2.5);
            // Lets go of the stick, so the next attempt does not begin with the old push.
            hub.Stand(0.1);
            EXPECT_GT(side * PlayerPosition().x, insideRoom);
        }
    }
}

TEST(GameHubWalking, WhoPushesAslantIsCaughtInNoCornerOnHisWay)
{
    const struct
    {
        const char* Name;
        Vector3 From;
        Vector2 Push;
        Vector3 To;
    } cases[] = {
        {"from the coin pile into the corridor", {6, 0, 0}, {-2, 1}, {0, 0, 5}},
        {"from the coin pile, steeply", {4.5f, 0, 0}, {-1, 2}, {0, 0, 5}},
        {"from the stands into the corridor", {-6, 0, 0}, {2, 1}, {0, 0, 5}},
        {"out of a left room, towards the lobby", RoomCenter(0), {1, -1}, {0, 0, 3}},
        {"out of a right room, towards the lobby", RoomCenter(1), {-1, -1}, {0, 0, 3}},
    };

    HubTest hub{{.Games = TwoGames, .Rooms = AllRooms()}};
    AwaitHouse(hub);
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        hub.Put(c.From);
        hub.Steer(c.Push.x, c.Push.y);
        // Keeps the smallest distance of three seconds, so he may also pass the target and walk
        // on. From the coin pile at (6, 0, 0) to (0, 0, 5) it is about 7.8 at first, and getting
        // stuck there would leave it above 3.
        float nearest = 100;
        for (int step = 0; step < 30; ++step)
        {
            hub.Advance(0.1);
            nearest = std::min(nearest, glm::distance(PlayerPosition(), c.To));
        }
        hub.Stand(0.1);
        EXPECT_LT(nearest, 3);
    }
}

TEST(GameHubHints, TheCoinPileIsExplainedUntilARoomThatCostsSomethingIsBought)
{
    for (const bool hasBought : {false, true})
    {
        std::vector rooms = TwoRooms();
        if (hasBought)
        {
            // A room under construction is already bought, so the hints go before it is finished.
            // The two rooms that everyone has in this test do not count.
            rooms.push_back(Building(2));
        }
        HubTest hub{{.Games = TwoGames, .Rooms = rooms}};
        AwaitHouse(hub);
        EXPECT_EQ(FindNode("_newcomersHints")->IsActive(), !hasBought);
    }
}

TEST(GameHubVisits, AClosedListOpensAgainOnlyAfterTheDoorWasLeft)
{
    // With a single game for his rooms the first friend is highlighted, and the list can be closed all the same.
    HubTest hub{{.Games = {"home"}, .Rooms = TwoRooms()}};
    AwaitHouse(hub);
    hub.Put(FrontDoor);
    hub.AwaitShown("SocialPlayerListUI/FriendRow");
    EXPECT_EQ(FindNode("SocialPlayerListUI")->FindBelow("_itemContainer")->ChildCount(), 2)
        << "the other friends have more rooms than the player";
    hub.Tap("SocialPlayerListUI/_closeButton");
    // He still stands at the door. The single entry in the log shows that the list does not come
    // back by itself.
    hub.Advance(2);
    EXPECT_EQ(hub.CountLogged("gh_visit_list_show"), 1);
    EXPECT_TRUE(hub.HasReported(R"(gh_visit_list_result {"result":"cancel"})"));

    // Leaving the door and returning is what allows the list to open again.
    hub.Put(Corridor);
    hub.Put(FrontDoor);
    hub.AwaitShown("SocialPlayerListUI/FriendRow");
}

TEST(GameHubVisits, NothingOfAnEarlierHouseIsLeftAfterTenOfThem)
{
    HubTest hub{{.State = Chests({GemChest}), .Games = TwoGames, .Rooms = TwoRooms()}};
    // Makes one full trip to a friend and back, then counts what exists. The waits before and
    // after let passing effects come to an end, so that two trips can be compared.
    const auto visitAndCount = [&]
    {
        hub.Advance(4);
        VisitFirstFriend(hub);
        EXPECT_FALSE(FindNode("Stand1")->IsActive()) << "friends have no chests";
        hub.Advance(4);
        LeaveHouse(hub, [&] { hub.Put(FrontDoor); });
        AwaitHouse(hub);
        hub.Advance(1);
        // Visitors may have paid meanwhile.
        const auto coins = FindNode("_currencyStack")->ChildCount();
        // The coins on the pile are taken off the node count, since their number depends on the
        // guests and not on the visit.
        return std::array{World::Current().NodeCount() - coins, RunningTweenCount(),
                          Detail::SubscriberList::TotalCount()};
    };
    AwaitHouse(hub);
    // The first trip is the measure, not the state before it, so things that are made once and
    // then kept do not look like leftovers. Nine more trips must give the same three numbers.
    const auto first = visitAndCount();
    for (int i = 1; i < 10; ++i)
    {
        ASSERT_EQ(visitAndCount(), first) << "nodes, tweens and subscriptions after visit " << i;
    }

    EXPECT_TRUE(FindNode("FollowCamera")->Get<VirtualCamera>()->IsLive());
    EXPECT_EQ(FindNode("FollowCamera")->Get<VirtualCamera>()->Priority(), 1) << "no other camera is left on the stack";
    hub.Put(RoomCenter(0));
    // After ten visits the house still has to let him go into a game in the normal way.
    LeaveHouse(hub, [&] { hub.Tap(CardPart(0, "_playGameButton")); });
}
}
}

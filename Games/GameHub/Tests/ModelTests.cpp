/*
 * Checks the rules of the hub's data: what commands write into a save record, which rooms of a
 * house are open, locked or teased, and when guests speak. The first tests run commands on a plain
 * GameHubSaveState and read its fields back. The house tests build a HouseState from a friend's
 * config, and two of them turn its rooms into a short string with one letter per room. The last
 * test starts a HubTest for its game list and record and queues the random numbers, so its calls
 * must come in the order of the queue.
 */
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Engine/Json/Json.h"
#include "Engine/Json/Records.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/CreateHouse.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/Visitors/VisitorCallouts.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GameHub/Tests/HubTest.h"

#include <gtest/gtest.h>

#include <functional>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::GameHub
{
using Application::GameId;

namespace
{
const UtcTime Noon{2030, 1, 1, 12};

// Five rooms with default settings, more than the friend or the record used here can fill, so some
// rooms are left over to be locked.
HouseConfig FiveRooms()
{
    return {std::vector<RoomConfig>(5)};
}

// One letter for each room.
std::string Letters(const HouseState& house, const std::function<char(const RoomState&)>& letter)
{
    std::string text;
    for (const RoomState* const room : house.Rooms())
    {
        text += letter(*room);
    }
    return text;
}

TEST(GameHubModel, TheRecordKeepsRoomsAndKeysThatItDoesNotKnow)
{
    GameHubSaveState record =
        FromJson<GameHubSaveState>(Json::Parse(R"({"Later": 1, "Rooms": [{"Index": 99, "Color": "red"}]})"), "record");
    // The end time is stored as given: the duration of one minute stands beside it and is not
    // added, so 12:00 stays 12:00. The room with index 99 and the keys Color and Later have to
    // survive the round trip.
    StartBuildRoomCommand{1, Noon, TimeSpan::FromMinutes(1)}.Execute(record);

    EXPECT_EQ(ToJson(record).ToText(),
              R"({"Rooms":[{"Index":99,"Color":"red"},)"
              R"({"Index":1,"UnlockEndTime":"2030-01-01T12:00:00Z","UnlockDuration":"00:01:00"}],"Later":1})");
}

TEST(GameHubModel, OfTwoRecordsForOneRoomBothAreBuiltAndTheFirstHoldsTheGame)
{
    GameHubSaveState record;
    StartBuildRoomCommand{2, Noon, {}}.Execute(record);
    StartBuildRoomCommand{2, Noon, {}}.Execute(record);
    // The skip reaches the second record too: its end goes from 12:00 back to 11:00. The game is
    // treated differently and goes into the first record alone.
    SkipBuildRoomTimerCommand{2, TimeSpan::FromHours(1)}.Execute(record);
    CompleteBuildRoomCommand{2}.Execute(record);
    AssignGameToRoomCommand{2, GameId("home")}.Execute(record);
    AssignGameToRoomCommand{2, GameId()}.Execute(record);        // no game: changes nothing
    AssignGameToRoomCommand{3, GameId("other")}.Execute(record); // no record: changes nothing

    ASSERT_EQ(record.Rooms.size(), 2u);
    EXPECT_TRUE(record.Rooms[1].IsUnlocked);
    EXPECT_EQ(record.Rooms[1].UnlockEndTime, Noon - TimeSpan::FromHours(1));
    EXPECT_EQ(record.Rooms[0].AssignedGameId(), GameId("home"));
    EXPECT_FALSE(record.Rooms[1].AssignedGame);

    // A name made of blanks counts as no game, although the text itself is set.
    record.Rooms[0].AssignedGame = "   ";
    EXPECT_FALSE(record.Rooms[0].AssignedGameId());
}

TEST(GameHubModel, TheBankIsNeverNegativeAndSaturates)
{
    GameHubSaveState record = FromJson<GameHubSaveState>(Json::Parse(R"({"VisitorBankStack": -5})"), "record");
    EXPECT_EQ(record.VisitorBankStack, 0);

    // One below the largest int: adding 3 would pass the maximum by two, so the sum has to stop
    // there.
    record.VisitorBankStack = std::numeric_limits<int>::max() - 1;
    AddCurrencyToVisitorBankStackCommand{3}.Execute(record);
    EXPECT_EQ(record.VisitorBankStack, std::numeric_limits<int>::max());
}

TEST(GameHubModel, AFriendHasAsManyRoomsAsHeOwnsAndThereAreGames)
{
    SocialPlayerConfig host;
    host.House.Rooms.resize(3);
    const auto roomsWith = [&](std::string_view games)
    {
        std::vector<Application::GameUnlockRequirement> unlocks;
        for (const char game : games)
        {
            unlocks.push_back({.Game = GameId(std::string(1, game)), .UnlockTime = {}});
        }
        // The smaller number decides: with three owned rooms, four games open three rooms (abc--),
        // and two games open two (ab---).
        return Letters(
            *CreateHouseFromSocialPlayerConfig(FiveRooms(), host, unlocks),
            [](const RoomState& room)
            {
                // A dollar sign would mean a room on sale at a friend's, and none is expected. The
                // lock is tested before the game is read, because a locked room may have no game
                // to dereference.
                return room.CanBeUnlocked() ? '$' : room.IsLocked() ? '-' : room.AssignedGame()->value().ToString()[0];
            });
    };

    EXPECT_EQ(roomsWith("abcd"), "abc--");
    EXPECT_EQ(roomsWith("ab"), "ab---");
}

TEST(GameHubModel, ARoomIsTeasedAfterABoughtOneAndReadyAtItsEndTime)
{
    const auto house = CreateHouseFromSocialPlayerConfig(FiveRooms(), {}, {});
    const auto other = CreateHouseFromSocialPlayerConfig(FiveRooms(), {}, {});
    house->StartUnlockRoom(*house->FindRoom(0), Noon);
    house->CompleteUnlockRoom(*house->FindRoom(3));
    // This room belongs to the other house and has to be ignored here. Had it counted, room 2
    // would follow a bought room and show a T. As it is, room 1 is teased after room 0, which is
    // still being built, and room 4 after room 3.
    house->CompleteUnlockRoom(*other->FindRoom(1));
    EXPECT_EQ(Letters(*house, [](const RoomState& room) { return room.IsTeased() ? 'T' : '-'; }), "-T--T");

    // The limit is inclusive: one tick before the end the room is not ready, at the end itself it
    // is.
    house->UpdateUnlockRoomTimerStatuses(Noon - TimeSpan::FromTicks(1));
    EXPECT_FALSE(house->FindRoom(0)->IsPastUnlockEndTime());
    house->UpdateUnlockRoomTimerStatuses(Noon);
    EXPECT_TRUE(house->FindRoom(0)->IsPastUnlockEndTime());
}

TEST(GameHubModel, GuestsSpeakByChanceAndOnlyInTheOwnHouse)
{
    HubTest hub{{.Rooms = {Built(0, "home")}}};
    AwaitHouse(hub);
    const auto& games = hub.Get<Application::IGameInfoProvider>();
    const ReadOnlyProperty isExitZoneAvailable{false}, hasNewGamesAvailableAtOtherHouses{false};
    const auto house =
        CreateHouseFromSaveState(FiveRooms(), hub.Hub(), games, isExitZoneAvailable, hasNewGamesAvailableAtOtherHouses);
    const auto friends = CreateHouseFromSocialPlayerConfig(FiveRooms(), {}, {});
    Random random{1};
    const auto callouts = MakeOwned<VisitorCallouts>(games, random);
    std::vector<std::string> said;
    const Subscription listening =
        callouts->Messages().Subscribe([&](const std::string& text) { said.push_back(text); });

    const VisitorState ida{"Ida"};
    // Each try that may speak takes one number. At the desk, a number below 0.05 gives the first
    // line and 0.05 itself already the second. One stray draw would shift the later numbers and so
    // change the expected texts.
    random.QueueUnits({
        0.049f, 0.05f, 0.16f, // at the desk: the first line, the second one, and none
        0.039f, 0.04f,        // during the game: the second line, and none
        0.09f                 // after it: the second line
    });
    random.QueueInts({4}); // levels
    // At a friend's, and about a room without a game, nothing is drawn.
    callouts->TryCreateCalloutAtDesk(*friends, ida);
    callouts->TryCreateCalloutOnGameStart(*house, ida, *house->FindRoom(1));

    for (int i = 0; i < 3; ++i)
    {
        callouts->TryCreateCalloutAtDesk(*house, ida);
    }
    callouts->TryCreateCalloutOnGameInterval(*house, ida, *house->FindRoom(0));
    callouts->TryCreateCalloutOnGameInterval(*house, ida, *house->FindRoom(0));
    callouts->TryCreateCalloutOnGameLeft(*house, ida, *house->FindRoom(0));

    const std::string name = "<color=#FFBB00>Ida</color>";
    // The whole list is compared, so a line spoken at the wrong moment fails just like a missing
    // one. The 4 is the queued integer.
    EXPECT_EQ(said, (std::vector{name + " loves your game selection!", name + " likes your house!",
                                 name + " can't stop playing <color=#88FF88>Home</color>!",
                                 name + " played 4 levels of <color=#88FF88>Home</color> in a row."}));
}
}
}

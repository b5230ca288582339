/*
 * Checks that the tutorial says the right thing at the right time, and that it leads on after the
 * program has been killed. One test records the saved files throughout a whole tutorial and starts
 * again from a selection of them. The others begin with a record made for one lesson, move the
 * player, and compare the instruction or the waypoint. A callback on each frame is used where a
 * lesson may last too briefly to be seen between two steps.
 */
#include "Application/Testing/GameService.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Tests/RestaurantTest.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

#include <algorithm>
#include <fmt/format.h>
#include <numeric>
#include <vector>

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

namespace
{
// What the tutorial said at some moment, and the files that a kill would have left then.
struct KilledRun
{
    std::string Instruction;
    PlayersFiles Files;
};

// Plays the tutorial once, as if the program were killed each time that a file has been written.
std::vector<KilledRun> KillTutorialEverywhere(std::uint64_t seed)
{
    std::vector<KilledRun> runs;
    RestaurantTest test{R"("GameCurrency": 0)", {.Engine = {.Seed = seed}}};
    test.OnFrame = [&]
    {
        PlayersFiles files = test.SavedFiles();
        // Only a change of the files makes a new entry, so the many frames between two writes add
        // nothing. The instruction is read in the same frame and therefore belongs to these files.
        if (runs.empty() || files != runs.back().Files)
        {
            runs.push_back({test.Owner.Instruction(), std::move(files)});
        }
    };
    // The limit of 600 errands ends the loop if the tutorial gets stuck, and the check below then
    // names the instruction.
    for (int errand = 0; errand < 600 && !SavedLevel().IsUnlocked("Table 3"); ++errand)
    {
        test.Owner.FollowInstruction();
    }
    EXPECT_TRUE(SavedLevel().IsUnlocked("Table 3")) << test.Owner.Instruction();
    // The callback refers to the local `runs`, so it is removed before the list is handed to the
    // caller.
    test.OnFrame = nullptr;
    return runs;
}

// What has been built, hired and learned, of which nothing is ever lost.
int Achievements()
{
    const RovivOvoduzeLevel& level = SavedLevel();
    // Adds up the levels: a counter at level 2 and a table at level 1 make 3. Something only
    // partly paid has level 0 and does not count, so paying alone is no achievement.
    return std::accumulate(level.Unlocks.begin(), level.Unlocks.end(), 0,
                           [](int sum, const UnlockAndLevel& unlock) { return sum + unlock.UpgradeLevel; });
}
}

// From each kill the player gets on to the next achievement, and so to the end.
TEST(RestaurantTutorial, LeadsAnObedientPlayerOnFromWhereverTheProgramWasKilled)
{
    constexpr std::uint64_t effortForAllKills = 16;
    const std::uint64_t seed = AnnounceSeed("RestaurantTutorial");
    const std::vector<KilledRun> runs = KillTutorialEverywhere(seed);
    // An effort of 1 tries every 16th kill, an effort of 4 every 4th, and from 16 on every one is
    // tried. Without the lower limit of 1, a greater effort would give a step of 0 and an endless
    // loop.
    const std::size_t step = std::max<std::size_t>(effortForAllKills / Effort(), 1);
    // The seed chooses where to begin, so different seeds reach different kills. With seed 35 and
    // step 16 these are 3, 19, 35 and so on.
    for (std::size_t index = seed % step; index < runs.size(); index += step)
    {
        SCOPED_TRACE(fmt::format("kill {}, at \"{}\"", index, runs[index].Instruction));
        RestaurantTest test{runs[index].Files, seed + index};
        const int before = Achievements();
        // The last files may already contain the third table. Then nothing is left to achieve, and
        // the loop is skipped.
        for (int errand = 0; errand < 100 && Achievements() == before && !SavedLevel().IsUnlocked("Table 3"); ++errand)
        {
            test.Owner.FollowInstruction();
        }
        EXPECT_TRUE(Achievements() > before || SavedLevel().IsUnlocked("Table 3")) << test.Owner.Instruction();
    }
}

TEST(RestaurantTutorial, TeachesToSellTheFirstBoxHoweverSoonACarTakesIt)
{
    // Only the last lessons are left: to sell a box, and then to build the third table.
    std::string unlocks = R"({"Name": "Cashier Counter", "UpgradeLevel": 2})";
    for (const char* name : {"Entrance", "Table 1", "Table 2", "Burger Machine 1", "Cleaning Unlock Flag 1",
                             "Cashier Unlocked", "HR Office", "Upgrade Office", "Drive Thru Counter", "Packing Table"})
    {
        // Doubled braces stand for single ones in the format. The comma comes first because the
        // cashier counter already stands in the list.
        unlocks += fmt::format(R"(, {{"Name": "{}", "UpgradeLevel": 1}})", name);
    }
    RestaurantTest test{fmt::format(R"("HasBeenGivenInitialMoney": true, "HasDoneFirstTrashUnlock": true,
                                       "PileCounts": {{"Packing Table Boxes": 1}}, "Unlocks": [{}])",
                                    unlocks)};
    // The car must be there before the box is picked up, so that the box can be sold as soon as it
    // reaches the counter.
    test.Await([] { return Application::GameService<CustomersController>().NextCustomerAtCarLane() != nullptr; },
               "a car waits", 30);

    std::vector<std::string> lessons;
    test.OnFrame = [&]
    {
        // Notes a lesson only when it differs from the last one. Looking on each frame also
        // catches "Sell box!", which may be over before the player's rest at the counter ends.
        if (const std::string lesson = test.Owner.Instruction(); lessons.empty() || lessons.back() != lesson)
        {
            lessons.push_back(lesson);
        }
    };
    test.PutPlayerAt(Place("Packing Table"), 2);
    test.PutPlayerAt(Place("Drive Thru Counter/_unlockedContent/Serve"), 4);
    test.OnFrame = nullptr;

    EXPECT_EQ(lessons, (std::vector<std::string>{"Pick up a burger package!", "Bring it to the counter!", "Sell box!",
                                                 "Keep growing your restaurant!!"}));
}

TEST(RestaurantTutorial, TellsWhoWalksAcrossASquareToStopThere)
{
    RestaurantTest test{R"("GameCurrency": 150, "HasBeenGivenInitialMoney": true,
                           "Unlocks": [{"Name": "Entrance", "UpgradeLevel": 1}])"};
    test.Await([&] { return test.Owner.Instruction() == "Create a table!"; }, "the first table");
    test.Owner.AwaitGame();
    // He comes across the square without letting the joystick go.
    test.Steer(0, 1);
    // Teleports him directly, since `PutPlayerAt` would also let him rest there, and here he must
    // still be moving.
    FindInScenes<RovivOvoduzePlayerCharacterBehaviour>(Search::Active)->Teleport(Place("Table 1").Position());
    test.Advance(1);
    EXPECT_EQ(test.Owner.Instruction(), "Stop on the square to buy!");
    // Now he does stop, and the 150 coins of the record pay for the table.
    test.PutPlayerAt(Place("Table 1"), 2);
    EXPECT_TRUE(SavedLevel().IsUnlocked("Table 1"));
}

TEST(RestaurantTutorial, LetsThePlayerCollectTheCashBeforeItSpeaksOfTheTable)
{
    // The first two guests are eating, and money lies at the counter.
    RestaurantTest test{R"("GameCurrency": 0, "HasBeenGivenInitialMoney": true,
        "PileCounts": {"Cashier Counter Money": 5, "Table 1 Burgers": 1},
        "CustomersAtTables": {"1": {"SeatIndexes": [{"BurgerCount": 1}, {"SeatIndex": 1, "BurgerCount": 1}]}},
        "Unlocks": [{"Name": "Entrance", "UpgradeLevel": 1}, {"Name": "Table 1", "UpgradeLevel": 1},
            {"Name": "Burger Machine 1", "UpgradeLevel": 1}, {"Name": "Cashier Counter", "UpgradeLevel": 1}])"};
    EXPECT_EQ(test.Owner.Instruction(), "Collect cash");
    test.Await([] { return PileNamed("Table 1 Trash").Amount() > 0; }, "the guests have eaten", 60);
    test.Advance(2);
    // Trash lies on the table by now, but the lesson on cash must stay until the money has been
    // collected.
    EXPECT_EQ(test.Owner.Instruction(), "Collect cash");
    test.PutPlayerAt(PileNamed("Cashier Counter Money").GetNode(), 2);
    EXPECT_EQ(test.Owner.Instruction(), "Clean table!");
}

TEST(RestaurantTutorial, SendsWhoeverWaitedAtTheFullCounterAwayFirst)
{
    // The cashier has been hired, and the player must earn the money for the second table.
    RestaurantTest test{R"("GameCurrency": 0, "HasBeenGivenInitialMoney": true, "HasDoneFirstTrashUnlock": true,
        "PileCounts": {"Burger Machine 1 Burgers": 4},
        "Unlocks": [{"Name": "Entrance", "UpgradeLevel": 1}, {"Name": "Table 1", "UpgradeLevel": 1},
            {"Name": "Burger Machine 1", "UpgradeLevel": 1}, {"Name": "Cashier Counter", "UpgradeLevel": 2},
            {"Name": "Cleaning Unlock Flag 1", "UpgradeLevel": 1}, {"Name": "Cashier Unlocked", "UpgradeLevel": 1}])"};
    const Node& counter = Place("Cashier Counter");
    const auto isPointedAt = [&] { return counter.Get<Shared::WaypointGuideTarget>()->IsWaypointActive().Get(); };
    PileOfThings& burgersOnCounter = PileNamed("Cashier Counter Burgers");

    test.PutPlayerAt(Place("Burger Machine 1"), 2);
    // A full counter takes none of the burgers that he has just fetched from the machine, so he
    // arrives with them and keeps them.
    burgersOnCounter.SetTo(burgersOnCounter.Capacity());
    test.PutPlayerAt(counter, 2);
    // Makes room while he is still standing there. The waypoint must not go on pointing at the
    // place where he already is.
    burgersOnCounter.SetTo(2);
    test.Owner.Rest(2);
    EXPECT_FALSE(isPointedAt()) << "he can put his burgers down only when he comes to the counter anew";

    // Once he has left, coming back will work, so the counter is pointed at again.
    test.PutPlayerAt(Place("Entrance"), 2);
    EXPECT_TRUE(isPointedAt());
}

/*
 * Checks how tasks are counted, completed and shown, how markers and hints guide the player, and
 * whether the early levels can be won in time. Most tests lay a town from cells, act on it by
 * touch and compare the blocks, the labels or the record. Those that test a single rule bring
 * their own tasks through `Rules`, while those about markers of the first level or about pace use
 * `RealLevels`.
 */
#include "Engine/Json/Json.h"
#include "Engine/Time/Clock.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Games/RiruRazadav/Tests/HarbourTest.h"

#include <gmock/gmock.h>

#include <set>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr const char* TaskCard = "GameUI/_taskDescription";
constexpr const char* RealLevels = ""; // instead of `Rules`

const Node& Marker()
{
    return *FindNode("_ftueIndicator");
}
}

TEST(RiruRazadavTasks, ATapBringsTheVillagerThenTheTaskThenTheSaveThenThePulse)
{
    HarbourTest game{{.Cells = {{0, 0, 0}}, .Assets = Rules({}, R"("Tasks": [ { "Amount": 1 }, { "Amount": 5 } ])")}};
    // Declared before the subscriptions, because their handlers write to it and it must outlive
    // them.
    std::vector<std::string> order;
    const auto note = [&order](const char* what) { return [&order, what] { order.emplace_back(what); }; };
    const Subscription heard[] = {FindInScenes<Village>(Search::Active)->PopulationChanged.Subscribe(note("villager")),
                                  game.Level().TaskComplete().Subscribe(note("task")),
                                  game.Level().BlockPlaced().Subscribe(note("save")),
                                  game.Level().LightHapticsFeedBack().Subscribe(note("pulse"))};
    game.Build({0, 1, 0});
    EXPECT_THAT(order, testing::ElementsAre("villager", "task", "save", "pulse"));
    // One of the two blocks is a storey, which has cost one of the 100 coins.
    EXPECT_TRUE(game.HasReported(
        R"(tb_task_complete {"level":"4","id":"0","type":"Villagers","count":2,"ratio":0.5,"gc":99})"));

    // In the pause the record has the next task already, and taps do nothing.
    EXPECT_EQ(game.SavedRecord().CurrentTask, 1);
    // The tap goes to open sea, where land could be laid otherwise. Two blocks still stand
    // afterwards, the land and the storey.
    game.Advance(2);
    game.TapWorld(Vector3(1, 0, -1));
    EXPECT_EQ(game.Town().BlockCount(), 2);

    game.Advance(1);
    // The villager of the first task counts for the second as well, hence 1 of 5. One of two tasks
    // done is a progress of 0.5.
    EXPECT_EQ(game.TextOf("GameUI/_taskProgress"), "1/5");
    EXPECT_EQ(game.Level().LevelProgress().Get(), 0.5f);
}

TEST(RiruRazadavTasks, ThoseThatAreFulfilledCompleteOneAfterTheOther)
{
    // The town fulfils four tasks at once: two pieces of land, buildings at x = 0 and x = -1, the
    // first of them three storeys tall, and free land at x = 1 for a field. Its 3 + 1 storeys
    // bring four villagers, so the last task stays at 4 of 9.
    HarbourTest game{{.Cells = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, 2, 0}, {0, 3, 0}, {-1, 1, 0}},
                      .Assets = Rules(R"("ContinueFarmingSameSpot": true)", R"("Tasks": [
                          { "Type": "Land", "Amount": 1 }, { "Type": "Buildings", "Amount": 2 },
                          { "Type": "BuildingHeight", "Amount": 3 }, { "Type": "FarmCount", "Amount": 1 }, { "Amount": 9 } ])"),
                      .AwaitsTurn = false}};
    game.Await([] { return Builder::Level().CurentTask() == 1; }, "the first task is done");
    game.Advance(1);
    // The level's task number runs ahead of the card, which still shows the first task a second
    // after the number has become 1. A new card then comes about every three seconds. Land reads
    // 1/1 although two pieces lie there, so a card never shows more than was asked for.
    for (const char* const card : {"Create 1 piece of land 1/1", "Build 2 building blocks 2/2",
                                   "Build a building 3 units tall 3/3", "Have 1 Field 1/1", "House 9 Villagers 4/9"})
    {
        EXPECT_EQ(game.TextOf(TaskCard) + " " + game.TextOf("GameUI/_taskProgress"), card);
        game.Advance(3);
    }
}

TEST(RiruRazadavTasks, TheFirstLevelLetsANewcomerBuildOnlyAtItsMarkers)
{
    HarbourTest game{{.Level = 0, .Cells = {{0, 0, 0}}, .Assets = RealLevels}};
    EXPECT_EQ(Marker().Position(), Vector3(1, 0, 0));
    // Neither a tap beside the marker nor a long press on the land may do anything, not even a
    // pulse.
    game.TapWorld(Vector3(0, 0, -2));
    game.LongPress({0, 0, 0});
    EXPECT_EQ(game.Town().BlockCount(), 1);
    EXPECT_EQ(game.CountPulses(), 0);

    // One piece of land is there already, so three markers are left. After the last one the player
    // may build where he likes, here away from the other blocks.
    for (int marker = 0; marker < 3; ++marker)
    {
        game.FollowMarker();
    }
    EXPECT_FALSE(Marker().IsActive());
    game.Build({0, 0, -2});
}

TEST(RiruRazadavTasks, AMarkerIsHitAlsoWhereItLiesInFrontOfLand)
{
    HarbourTest game{{.Level = 0, .Cells = {{0, 0, 0}, {1, 0, 0}}, .Assets = RealLevels}};
    // Land is nearer to the camera here, but the marker is drawn over it.
    constexpr Vector3 partOfMarker{-0.62f, 0, 0.1f};
    // The cell at x = -1 reaches from -1.5 to -0.5, so this point lies 0.12 inside the edge that
    // faces the land. The tap goes to its pixel, whatever is in front of it there.
    game.Tap(Spot{partOfMarker}.Look().Pixel);
    EXPECT_TRUE(game.Town().GetBlock({-1, 0, 0}));
}

TEST(RiruRazadavTasks, FieldsThatDoNotComeBringAHintAtWhatIsMissingUntilTheyDo)
{
    constexpr const char* addLand = "GameUI/_freeLandHint";
    constexpr const char* addHouses = "GameUI/_farmersHint";
    // In the first case the only land lies under the house, so its villager has nothing to farm
    // and land is missing. In the second, three pieces are free but one villager cannot keep two
    // fields, so a second storey is the answer.
    const struct
    {
        int Fields;
        std::vector<Vector3Int> Cells;
        const char* Hint;
        const char* OtherHint;
        Vector3Int Answer;
    } cases[] = {{1, LoneHouse, addLand, addHouses, {1, 0, 0}},
                 {2, {{0, 0, 0}, {1, 0, 0}, {0, 0, -1}, {1, 0, -1}, {0, 1, 0}}, addHouses, addLand, {0, 2, 0}}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Hint);
        const std::string tasks =
            fmt::format(R"("Tasks": [ {{ "Type": "FarmCount", "Amount": {} }}, {{ "Amount": 9 }} ])", c.Fields);
        HarbourTest game{{.Cells = c.Cells, .Assets = Rules({}, tasks)}};
        game.Advance(8);
        EXPECT_TRUE(game.IsShown(c.Hint));
        EXPECT_FALSE(game.IsShown(c.OtherHint));

        game.Build(c.Answer);
        game.Await([&] { return Builder::Town().FarmAmount() == c.Fields; }, "the fields are planted");
        game.Advance(1.2);
        EXPECT_FALSE(game.IsShown(c.Hint));
    }
}

TEST(RiruRazadavTasks, AFieldCountsUntilItIsHarvested)
{
    // One villager can never have the two fields that are asked for. The task therefore stays
    // open, and the card can be seen to go from 1/2 back to 0/2.
    HarbourTest game{{.Cells = {{0, 0, 0}, {0, 1, 0}, {2, 0, 0}},
                      .Assets = Rules({}, R"("Tasks": [ { "Type": "FarmCount", "Amount": 2 } ])")}};
    for (const int fields : {1, 0})
    {
        game.Await([fields] { return Builder::Town().FarmAmount() == fields; }, "a field comes or goes");
        EXPECT_EQ(game.TextOf("GameUI/_taskProgress"), fmt::format("{}/2", fields));
    }
}

TEST(RiruRazadavTasks, AMarkerWhoseLandWasErasedDoesNotLockHimIn)
{
    HarbourTest game{{.Level = 0, .Task = 1, .Cells = LoneHouse, .Assets = RealLevels}};
    // The land goes first, from under the storey, so that the marker's step has nothing left to
    // stand on. Then building must be free again, and new land must bring the marker back.
    game.LongPress({0, 0, 0});
    game.LongPress({0, 1, 0});
    ASSERT_EQ(game.Town().BlockCount(), 0);
    EXPECT_FALSE(Marker().IsActive());
    game.Build({0, 0, 0});
    game.FollowMarker();
}

TEST(RiruRazadavTasks, AMarkerThatNobodyWillEarnTheCoinsForLetsHimErase)
{
    HarbourTest game{{.Level = 0,
                      .Task = 1,
                      .Coins = 0,
                      .Cells = {{0, 0, 0}, {1, 0, 0}, {-1, 0, 0}, {0, 0, -1}},
                      .Assets = RealLevels}};
    // No storey stands, so there is no villager to earn the coin that one costs. Were erasing
    // forbidden here as it is at other markers, the player would be stuck.
    game.LongPress({1, 0, 0});
    game.Build({0, 1, 0});
}

TEST(RiruRazadavTasks, ATapBesideTheMarkerStillRemovesTheFieldUnderIt)
{
    HarbourTest game{{.Cells = HouseAndGarden, .Assets = Rules({}, R"("Tasks": [ { "Amount": 9 } ],
        "FtueSteps": [ { "TaskProgress": 1, "IndicatorCoordinates": [0, 2, 0], "CanOnlyBuildOnIndicator": true } ])")}};
    game.Await([] { return Builder::Town().FarmAmount() == 1; }, "a field is planted");
    // The tap hits the garden's top, while the marker allows building only at {0, 2, 0}. The field
    // goes, but no house takes its place: the land, the garden and the storey remain three blocks.
    game.TapWorld(Builder::FloorOf({1, 1, 0}));
    EXPECT_EQ(game.Town().FarmAmount(), 0);
    EXPECT_EQ(game.Town().BlockCount(), 3);
}

TEST(RiruRazadavTasks, AMarkerWaitsForCoinsAndSitsOnTheFirstOfTheHighestBuildings)
{
    // The storeys bring three villagers, which is the progress at which the step begins. Two of
    // the buildings reach height 2, and {1, 2, 0} comes first among the cells, so the marker
    // belongs at {1, 3, 0}. With idlers needing five seconds for a coin, none has been earned
    // after two.
    HarbourTest game{
        {.Coins = 0, .Cells = {{2, 1, 0}, {1, 2, 0}, {0, 2, 0}}, .Assets = Rules({}, R"("Tasks": [ { "Amount": 9 } ],
                          "FtueSteps": [ { "TaskProgress": 3, "PlaceIndicatorOnHighestBuilding": true } ])")}};
    game.Advance(2);
    EXPECT_TRUE(game.IsShown("GameUI/_waitForCoinsCanvasGroup"));
    EXPECT_FALSE(Marker().IsActive());

    game.Await([] { return Marker().IsActive(); }, "the marker is shown");
    EXPECT_EQ(Marker().Position(), Builder::FloorOf({1, 3, 0}));
    game.Advance(1.2);
    EXPECT_FALSE(game.IsShown("GameUI/_waitForCoinsCanvasGroup"));

    game.Tap(Builder::EraseButton);
    EXPECT_FALSE(Marker().IsActive()) << "a tap on it would take a storey away";
    game.Tap(Builder::CreateButton);
    EXPECT_TRUE(Marker().IsActive());
    game.Tap(*FindNode("_ftueIndicator/Sign"));
    EXPECT_TRUE(game.Town().GetBlock({1, 3, 0}));
}

TEST(RiruRazadavTasks, TheHintToTurnGoesAfterThirtyDegreesAlsoByMouse)
{
    HarbourTest game{{.Level = 1, .Task = 2, .Assets = RealLevels}}; // where the player learns to turn the island
    // The two twists add up to -20 degrees, although the island has travelled 60. Only the turn
    // that remains counts, so the limit of 30 is not reached.
    game.Twist(20);
    game.Twist(-40);
    game.Advance(1.2);
    EXPECT_TRUE(game.IsShown(Builder::RotateHint)) << "it has been turned by 20 degrees in all";

    game.Press(Spot::MiddleOfScreen());
    game.Slide(-0.3f, 0.4);
    game.Lift();
    game.Advance(1.2);
    EXPECT_FALSE(game.IsShown(Builder::RotateHint));
}

TEST(RiruRazadavTasks, EachLevelBringsAColorUpToEight)
{
    // Levels count from 0, so level 3 offers 3 + 1 colors, and level 20 is held at eight. The last
    // button is marked as new only while levels still add colors.
    for (const auto& [level, colors] : {std::pair{3, 4}, {20, 8}})
    {
        HarbourTest game{{.Level = level}};
        game.Advance(2.5);
        const Node& buttons = *FindNode("_blockButtonsContainer");
        ASSERT_EQ(buttons.ChildCount(), colors);
        EXPECT_TRUE(buttons.Child(0).FindBelow("_selectedIndicator")->IsActive());
        EXPECT_EQ(buttons.Child(colors - 1).FindBelow("_newPrompt")->IsActive(), level < 8);
    }
}

TEST(RiruRazadavTasks, ThePoolNeverGivesItsLastLevel)
{
    HarbourTest game{{.Assets = RealLevels}};
    const RiruRazadavGameSettings& settings = game.Level().GetGameSettings();
    std::set<const RiruRazadavLevelData*> played;
    for (int turn = 0; turn < 20; ++turn)
    {
        // Numbers from the end of `Levels` on are served from the pool.
        const int levelIndex = static_cast<int>(settings.Levels.size()) + turn;
        const RiruRazadavLevelData& level = settings.PickLevel(levelIndex);
        EXPECT_EQ(&settings.PickLevel(levelIndex), &level) << "who returns finds his tasks as he left them";
        played.insert(&level);
    }
    // Twenty turns must bring each level of the pool but the last, so this fails too if the choice
    // keeps returning to the same few.
    EXPECT_EQ(played.size(), settings.RandomLevelPool.size() - 1);
    EXPECT_FALSE(played.contains(&*settings.RandomLevelPool.back()));
}

TEST(RiruRazadavTasks, ContentWithoutLevelsOrTasksIsRefused)
{
    EXPECT_THROW(RiruRazadavLevelData{}.Check(), JsonError);
    RiruRazadavGameSettings settings;
    settings.Levels.resize(1);
    EXPECT_THROW(settings.Check(), JsonError);
    // Turns the case round: now the pool is filled and `Levels` is empty. Neither list can stand
    // in for the other.
    std::swap(settings.Levels, settings.RandomLevelPool);
    EXPECT_THROW(settings.Check(), JsonError);
}

TEST(RiruRazadavPace, TheEarlyLevelsAreWonInTimeWithoutLongWaits)
{
    // For each of the first ten levels. The first of all is not played, because markers lead through it.
    constexpr int mostSeconds[] = {20, 40, 45, 60, 65, 80, 110, 130, 155, 170};
    for (int level = 1; level < std::ssize(mostSeconds); ++level)
    {
        SCOPED_TRACE(level + 1);
        HarbourTest game{{.Level = level, .Assets = RealLevels}};
        float seconds = 0;
        float wait = 0; // for coins
        float longestWait = 0;
        game.OnFrame = [&]
        {
            seconds += DeltaTime();
            // Starts again from 0 whenever a block can be paid or the level is busy, so it
            // measures one unbroken wait and not their sum.
            wait = game.Level().CanPayForBlock() || game.Level().IsBusy() ? 0 : wait + DeltaTime();
            longestWait = std::max(longestWait, wait);
        };
        game.WorkOnTasks();
        // The handler refers to the variables above, which are gone before the game is, so no
        // later frame may call it.
        game.OnFrame = nullptr;
        EXPECT_LE(seconds, mostSeconds[level]);
        // The second to the fourth level allow no wait at all, the later ones up to 10.5 seconds
        // at a time.
        EXPECT_LE(longestWait, level < 4 ? 0 : 10.5f)
            << "seconds of waiting for coins, which the first levels never need";
    }
}
}

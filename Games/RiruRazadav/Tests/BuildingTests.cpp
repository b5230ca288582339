/*
 * Tests how taps become blocks, what they cost, when they are refused, how touches move the
 * camera, and how a saved record is loaded. Most tests start a `HarbourTest` from a record with
 * chosen coins and cells, act by touch, and then compare the saved record, the town and the HUD.
 * The waits between these steps matter, since prompts fade in and the island takes no touches
 * while it is busy.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Games/RiruRazadav/Tests/HarbourTest.h"
#include "Shared/Scripts/Town/BlockDirection.h"

#include <gmock/gmock.h>

#include <limits>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr int LargestNumber = std::numeric_limits<int>::max();

bool IsVisible(const char* name)
{
    // A prompt that fades counts as visible only while it is more than half opaque.
    return FindNode(name)->IsActive() && FindNode(name)->Get<UIGroup>()->Opacity() > 0.5f;
}

// Pieces of land side by side, behind the middle.
std::vector<Vector3Int> Row(int length)
{
    std::vector<Vector3Int> cells;
    for (int x = 0; x < length; ++x)
    {
        // The division drops the remainder: a length of 4 gives x from -2 to 1, and 8 gives -4 to
        // 3. With z at 2, the cell (0, 0, 0) stays free for the test.
        cells.emplace_back(x - length / 2, 0, 2);
    }
    return cells;
}

// The direction in which the camera looks at the island, in degrees.
float RigYaw()
{
    return ToEuler(FindNode("Rig")->Rotation()).y;
}
}

TEST(RiruRazadavBuilding, ThePriceCompoundsWithTheNumberOfBlocks)
{
    RiruRazadavGameSettings settings;
    std::vector<int> prices;
    for (int blocks = 0; blocks < 21; ++blocks)
    {
        // The argument is the number of blocks that stand already, so the first four are free of
        // any increase and the fifth, at index 4, costs 2.
        prices.push_back(settings.BlockCost(blocks));
    }
    EXPECT_THAT(prices, testing::ElementsAre(1, 1, 1, 1, 2, 2, 2, 3, 4, 5, 6, 7, 8, 10, 12, 15, 18, 22, 26, 31, 38));
    EXPECT_EQ(settings.BlockCost(5000), LargestNumber);
}

TEST(RiruRazadavBuilding, ExactCoinsPayAndTooFewAreRefused)
{
    HarbourTest game{{.Coins = 2, .Cells = Row(4)}}; // the fifth block costs 2
    const Text& price = *FindNode("Price/Amount")->Get<Text>();
    EXPECT_EQ(price.GetColor(), Color::White);

    game.Build({0, 0, 0});
    EXPECT_EQ(game.SavedRecord().Coins, 0);
    EXPECT_EQ(game.SavedRecord().Blocks.back().Cell(), Vector3Int(0, 0, 0));
    // Five blocks stand now, so the next costs 2 again, and nothing is left to pay for it.
    EXPECT_EQ(price.GetColor(), Color(1, 0, 0, 1));

    game.TapWorld(Vector3(1, 0, 0));
    game.Advance(0.6);
    EXPECT_TRUE(IsVisible("_notEnoughCoinsPrompt"));
    EXPECT_EQ(game.Town().BlockCount(), 5);
    EXPECT_EQ(game.CountPulses(), 1);

    // The player has only land, and no villager who earns coins.
    EXPECT_TRUE(IsVisible("_eraseLandCanvasGroup"));
    for (const bool isErasing : {true, false})
    {
        game.Tap(isErasing ? Builder::EraseButton : Builder::CreateButton);
        game.Advance(1.2);
        EXPECT_EQ(IsVisible("_eraseLandCanvasGroup"), !isErasing);
    }
}

TEST(RiruRazadavBuilding, ATakenCellStillAnswersAndTheHighestStoreyRefuses)
{
    constexpr Vector3Int lowerStorey{0, 1, 0};
    constexpr Vector3Int upperStorey{0, 2, 0};
    HarbourTest game{{.Cells = {{0, 0, 0}, lowerStorey, upperStorey}, .Assets = Rules(R"("MaxBuildingHeight": 2)")}};
    int saves = 0;
    const Subscription placed = game.Level().BlockPlaced().Subscribe([&] { ++saves; });

    // A tap on a block means the cell above it. Above the lower storey that cell is taken, and
    // above the upper one it would be at height 3, over the limit of 2.
    game.TapWorld(game.FrontOf(lowerStorey));
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(game.CountPulses(), 1);
    game.Advance(0.3);
    EXPECT_TRUE(IsVisible("_takenCellPrompt"));

    game.TapWorld(game.FrontOf(upperStorey));
    game.Advance(0.3);
    EXPECT_TRUE(IsVisible("_maxHeightPromt"));
    EXPECT_EQ(saves, 1);

    EXPECT_EQ(game.Town().BlockCount(), 3);
    // `BlockPlaced` was raised for the taken cell although nothing was built, so the coins and the
    // block count must be checked on their own.
    EXPECT_EQ(game.Level().Coins(), 100);
}

TEST(RiruRazadavBuilding, ATapOnTheHudBuildsNothingBehindIt)
{
    HarbourTest game;
    game.Advance(1);
    for (const char* part : {"GameUI/_coinCountAnim", "GameUI/Price", "GameUI/_taskDescription", "GameUI/_taskSlider"})
    {
        game.Tap(Spot{part}.Look().Pixel);
    }
    EXPECT_EQ(game.Town().BlockCount(), 0);
    EXPECT_EQ(FindNode("_taskSlider")->Get<Slider>()->Value(), 0);
}

TEST(RiruRazadavBuilding, AnErasedBlockRefundsTheNewestPriceOnce)
{
    HarbourTest game{{.Cells = Row(8)}};
    game.Tap(Builder::EraseButton);
    game.Advance(1);
    const Vector3 top{-3, 0.5f, 2};
    game.TapAtOnce(top);
    // A second refund for the same block would push the coins above 103.
    game.TapAtOnce(WithY(top, 0.1f)); // while the block shrinks
    EXPECT_EQ(game.SavedRecord().Coins, 103) << "the eighth block costs 3";
    EXPECT_EQ(game.SavedRecord().Blocks.size(), 7u);
}

TEST(RiruRazadavBuilding, WhatLosesItsGroundGrowsStilts)
{
    HarbourTest game{{.Cells = LoneHouse}};
    game.LongPress({0, 0, 0});
    ASSERT_EQ(game.Town().GetBlock({0, 0, 0}), nullptr);
    EXPECT_NE(game.Town().GetBlock({0, 1, 0})->GetNode().FindBelow("Stilts"), nullptr);
    // The sea below is free for land again.
    game.Build({0, 0, 0});
}

TEST(RiruRazadavBuilding, QuickTapsMakeLandWhereTheyWereAimed)
{
    HarbourTest game{{.Cells = {{0, 0, 0}}}};
    constexpr int finger = 0;
    std::vector<Vector2> aims;
    // All three points are taken from the same view, before the first tap. If the camera moved in
    // between to frame the larger island, the later points would lie over other cells.
    for (const int x : {1, 2, 3})
    {
        aims.push_back(Spot{game.Town().CellCenter({x, 0, 0})}.Look().Pixel);
    }
    for (const Vector2& aim : aims)
    {
        game.GetEngine().Get<Input>().Post(FingerDown{finger, aim});
        game.Advance(0.1);
        game.GetEngine().Get<Input>().Post(FingerUp{finger, aim});
        game.Advance(0.3);
    }
    EXPECT_EQ(game.Town().BlockCount(), 4);
    EXPECT_TRUE(game.Town().GetBlock({3, 0, 0}));
}

TEST(RiruRazadavBuilding, ADragOrASecondFingerCancelsTheTouch)
{
    HarbourTest game{{.Cells = {{0, 0, 0}}}};
    const float yaw = RigYaw();
    game.Press(Vector3(0, 0.5f, 0));
    game.Advance(1.2);
    game.Slide(0.3f, 0.3);
    // The finger returns to where it began. Comparing only the places of press and lift would take
    // this for a tap, so the touch must remember that it was a drag.
    game.Slide(-0.3f, 0.3);
    game.Lift();
    EXPECT_EQ(game.Town().BlockCount(), 1);
    EXPECT_NE(RigYaw(), yaw);

    constexpr int secondFinger = 77;
    game.Press(Vector3(0, 0.5f, 0));
    const Vector2 sea = Spot{Vector3(1, 0, -1)}.Look().Pixel;
    game.GetEngine().Get<Input>().Post(FingerDown{secondFinger, sea});
    game.Advance(0.1);
    // The first finger lifts over land and the second over free sea. Neither may build, even
    // though each is the last to touch its spot.
    game.Lift();
    game.GetEngine().Get<Input>().Post(FingerUp{secondFinger, sea});
    game.Advance(0.1);
    EXPECT_EQ(game.Town().BlockCount(), 1);

    const float before = RigYaw();
    game.Twist(40);
    EXPECT_NEAR(DeltaAngle(before, RigYaw()), 40, 1);
}

TEST(RiruRazadavBuilding, AFingerThatStaysDownBelowAScreenTurnsNothing)
{
    HarbourTest game{{.Cells = {{0, 0, 0}}}};
    game.Press(Vector3(0, 0.5f, 0));
    const Standstill screen; // as while a screen of the shell is open
    game.Advance(0.1);
    // Read only after the standstill has begun, so that just the slide and the twist below are
    // measured.
    const float yaw = RigYaw();
    game.Slide(0.3f, 0.3);
    game.Twist(40);
    EXPECT_EQ(RigYaw(), yaw);
}

TEST(RiruRazadavBuilding, TheCameraBacksAwayOnlySoFarAndNeverSeesTheHorizon)
{
    constexpr float mostCellsAcross = 24;
    // These two lie 80 cells apart, far more than the view may hold, so the camera must reach its
    // limit.
    HarbourTest game{{.Cells = {{-40, 0, 0}, {40, 0, 0}}}};
    game.Advance(3);
    const Camera& camera = *game.Level().MainCamera;
    const float depth = camera.WorldToViewport(Vector3(0)).z;
    // The width of the view, measured between its left and right edges at the depth of the
    // island's middle.
    EXPECT_NEAR(glm::distance(camera.ViewportToWorld({0, 0.5f, depth}), camera.ViewportToWorld({1, 0.5f, depth})),
                mostCellsAcross, 0.1);
    EXPECT_LT(camera.ViewportToRay({0.5f, 1}).Direction.y, -0.3f) << "the upper edge must look down on the sea";
}

TEST(RiruRazadavBuilding, DirectionsGoRoundAllSix)
{
    using enum Shared::BlockDirection;
    EXPECT_EQ(GetNextClockwise(Right), Above);
    EXPECT_EQ(GetNextClockwise(Below), Front);
    EXPECT_EQ(GetNextCounterclockwise(Front), Below);
}

TEST(RiruRazadavRecord, ANewPlayerHasHisStartingCoinsAndWaitsTwoSeconds)
{
    HarbourTest game{{.Record = "{}", .AwaitsTurn = false}};
    // Still within the two seconds, so the next tap must be ignored. `AwaitsTurn` is off because
    // the game would otherwise wait until touches count.
    game.Advance(1.7);
    game.TapAtOnce(Vector3(0));
    EXPECT_EQ(game.Town().BlockCount(), 0);
    EXPECT_EQ(game.SavedRecord().Coins, 100);
    game.Build({0, 0, 0});
    EXPECT_EQ(game.SavedRecord().Coins, 99);
    EXPECT_FALSE(game.IsShown(Builder::EraseButton));
    EXPECT_EQ(FindNode("_blockButtonsContainer")->ChildCount(), 0);
}

TEST(RiruRazadavRecord, BareLandIsMadeToPayForAHouseButNoMore)
{
    // The first house costs 4 coins, with the three pieces of land that come before it.
    const struct
    {
        const char* Name;
        int Land;
        int SavedCoins;
        int Coins;
    } cases[] = {
        {"empty sea and too few coins", 0, 1, 100},
        {"a piece of land that has cost 1", 1, 0, 99},
        {"land that has cost 3", 3, 0, 97},
        {"just enough", 3, 1, 1},
        {"land that can be erased for enough coins", 9, 0, 0},
    };
    // What counts is the coins plus the price of the land. Below 4, the coins are raised until
    // both make 100: three pieces have cost 3, so 97. With one coin more the sum is 4 and nothing
    // changes. Nine pieces have cost 17, which is plenty even without coins.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        HarbourTest game{{.Coins = c.SavedCoins, .Cells = Row(c.Land)}};
        EXPECT_EQ(game.Level().Coins(), c.Coins);
        EXPECT_EQ(game.SavedRecord().Coins, c.Coins);
    }
}

TEST(RiruRazadavRecord, NoTapCountsWhileALargeIslandIsRebuilt)
{
    std::vector<Vector3Int> cells;
    for (int index = 0; index < 100; ++index)
    {
        // Ten rows of ten, with x and z from -5 to 4. Index 37 becomes (2, 0, -2).
        cells.emplace_back(index % 10 - 5, 0, index / 10 - 5);
    }
    // The usual task would be done with so much land.
    HarbourTest game{{.Cells = cells, .Assets = Rules({}, R"("Tasks": [ { "Amount": 9 } ])"), .AwaitsTurn = false}};
    game.Advance(2.5);
    // The two seconds of the start are over, so only the rebuilding can refuse the tap. If it had
    // finished already, the test would prove nothing.
    ASSERT_LT(game.Town().BlockCount(), 100);
    game.TapAtOnce(Vector3(0, 0.5f, -3));
    EXPECT_EQ(game.SavedRecord().Blocks.size(), 100u);
    game.AwaitTurn();
    EXPECT_EQ(game.Town().BlockCount(), 100);
    EXPECT_EQ(game.Level().Coins(), 100);
}

TEST(RiruRazadavRecord, ADamagedOneStillGivesATown)
{
    // Fields that are left out count as 0, so the first two blocks both claim the cell (0, 0, 0),
    // and the first one keeps it.
    HarbourTest game{
        {.Record = R"({ "Level": -4, "CurrentTask": -1, "Coins": 2147483647, "Blocks": [ { "TypeIndex": 5 },
        { "TypeIndex": 2 }, { "Y": -1 }, { "X": 41 }, { "Z": -2147483648 }, { "Y": 1, "TypeIndex": 8 } ] })"}};
    EXPECT_EQ(game.CountLogged("Skipping the saved block"), 4) << "one in a taken cell, and three out of reach";
    EXPECT_EQ(game.TextOf("GameUI/_levelNumber"), "1");
    game.Advance(7); // the villager earns a coin meanwhile
    // One more coin on top of the largest number must leave it as it is, and not overflow.
    EXPECT_EQ(game.SavedRecord().Coins, LargestNumber);

    game.Build({1, 0, 0});
    const RiruRazadavSaveState saved = game.SavedRecord();
    ASSERT_EQ(saved.Blocks.size(), 3u);
    EXPECT_EQ(saved.Blocks[0].TypeIndex, 5);
    EXPECT_EQ(saved.Blocks[1].TypeIndex, 0) << "there are only eight types";
}

TEST(RiruRazadavRecord, CommandsRefuseNegativeCoinsAndBlocksThatAreTooDear)
{
    RiruRazadavSaveState record;
    EXPECT_TRUE(AddCoinsCommand{5}.Execute(record));
    EXPECT_FALSE(AddCoinsCommand{-1}.Execute(record));
    EXPECT_FALSE((AddBlockCommand{.Cost = 6, .Coordinates = {1, 2, 3}}.Execute(record)));
    EXPECT_TRUE((AddBlockCommand{.Cost = 5, .Coordinates = {1, 2, 3}}.Execute(record)));
    // Five coins came in and five were paid, so the refused commands have changed nothing.
    EXPECT_EQ(record.Coins, 0);
    ASSERT_EQ(record.Blocks.size(), 1u);
    EXPECT_EQ(record.Blocks[0].Cell(), Vector3Int(1, 2, 3));
}
}

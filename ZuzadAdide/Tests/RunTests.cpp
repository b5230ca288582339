/*
 * Plays runs of the train puzzle and checks what a player would meet. The scripted driver acts
 * through the screen, while the tests of `RunTest` also have the developer's keys, which reach far
 * grids at once, and can swap tiles directly on a grid. The last grid in the run's list is the one
 * ahead of the train. Limits in seconds are part of several checks: what comes too late fails.
 */
#include "Engine/Audio/Audio.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Palette.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Image.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Grid/NextSwap.h"
#include "ZuzadAdide/Scripts/Levels/SaveSystem.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/Train.h"
#include "ZuzadAdide/Scripts/Train/TrainCars.h"
#include "ZuzadAdide/Tests/Driver.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
namespace
{
constexpr const char* HintingHand = "Canvas/_introAnim/Hint/_hand";
constexpr const char* EndReason = "_gameOverPopup/Frame/_gameOverReason";
constexpr const char* EarnedGems = "_gameOverPopup/Frame/_earnedGemsUI/_gameOverGems";

// The tests divide coins by this and drop the rest: 68 coins are 6 gems.
constexpr int CoinsPerGem = 10;
constexpr int CoinsPerPassanger = 5;

// In tiles per second.
constexpr float HurrySpeed = 6;
constexpr float StationSpeed = 1;
constexpr float SlowStart = 0.5f; // the train is slower than this only at the start of a board

// A run whose tests reach far grids by the developer's keys.
class RunTest : public testing::Test
{
protected:
    // Needs the developer tools that `Game` is made with. The train changes grids without driving
    // there, even if its track has a gap.
    void GoToNextGrid(int count = 1)
    {
        for (int i = 0; i < count; ++i)
        {
            Game.PressKey(Key::C);
        }
    }

    void GoToStation()
    {
        do
        {
            GoToNextGrid();
        } while (!Run().GetTrain().GetGrid().IsStation());
    }

    // Until the camera has followed the train to the next grid, a finger would miss its tile.
    void AwaitCamera() { Game.Advance(1.2); }

    // With the first finger, which drags blocks and is not lifted in between.
    template <class Touch>
    void Finger(const Spot& spot)
    {
        Game.GetEngine().Get<Input>().Post(Touch{0, spot.Look().Pixel});
        Game.Advance(0.1);
    }

    GameManager& Run() { return RunOf(Game); }
    const CellGrid& PresentGrid() { return Run().GetTrain().GetGrid(); }
    CellGrid& NextGrid() { return *Run().Grids().back(); }

    // Closes the track of the next grid without a finger. Returns the place of a piece that was moved, or null if the
    // track had no gap.
    const Node* CloseNextTrack()
    {
        const Node* place = nullptr;
        // Ends once no further swap is found. The swaps go straight to the grid and do not count
        // as the player's.
        while (const auto swap = FindNextSwap(NextGrid()))
        {
            NextGrid().SwapBlocks(*swap->From, *swap->To);
            place = &swap->To->GetNode();
        }
        return place;
    }

    // The places of the movable tiles that are no track.
    static std::vector<const Node*> FindPlain(const CellGrid& grid) { return FindNoTrack(grid, !Fixed); }
    static std::vector<const Node*> FindObstacles(const CellGrid& grid) { return FindNoTrack(grid, Fixed); }

    // Leaves the track as it is.
    void SwapPlainTiles()
    {
        // The middle tile differs from the last one if there are at least three: of 3 it is the
        // second. Neither is track, so no gap is opened or closed.
        const auto tiles = FindPlain(PresentGrid());
        Game.Drag(*tiles.back(), *tiles[tiles.size() / 2], 0.1);
    }

    GameTest Game{"ZuzadAdide", {.HasDeveloperTools = true}};

private:
    static constexpr bool Fixed = true;

    static std::vector<const Node*> FindNoTrack(const CellGrid& grid, bool isFixed)
    {
        std::vector<const Node*> found;
        for (const Ref<Cell>& cell : grid.Cells())
        {
            if (cell->GetBlock()->IsFixed() == isFixed && !cell->GetBlock()->IsTrack())
            {
                found.push_back(&cell->GetNode());
            }
        }
        return found;
    }
};
}

// Goes through boards, a station, the end of the run, the payment and a new start of the game. The
// count begins at 1, so seven grids with one station lead to 1 + 7 - 1 = 7.
TEST(ZuzadAdidePlayer, MendsTracksPassesAStationAndKeepsTheGems)
{
    GameTest game{"ZuzadAdide"};
    for (int grid = 0; grid < 7; ++grid)
    {
        PassGrid(game);
    }
    EXPECT_EQ(RunOf(game).TotalLevel(), 7) << "the station does not count";

    Lose(game);
    EXPECT_THAT(game.TextOf(EndReason), testing::StartsWith("You reached board 7!\n3 more boards to Snowy Pass."));
    const int gems = std::stoi(game.TextOf(EarnedGems));
    // A closed track brings a coin per tile, so sixty tiles give 60 / 10 = 6 gems.
    EXPECT_GT(gems, 5) << "the tracks that he has closed have well over sixty tiles";
    // Read while gems still fly: the file must hold the full sum even if the player quits now.
    EXPECT_EQ(game.Record<Legacy::GameData>("GameData.json").gems, gems) << "saved before the last of them has flown";

    game.Advance(6); // until all gems have flown
    EXPECT_EQ(RunOf(game).Coins() / CoinsPerGem, gems);
    EXPECT_EQ(game.TextOf("Manager/Gems"), std::to_string(gems));
    game.Restart();
    EXPECT_EQ(game.TextOf("Manager/Gems"), std::to_string(gems));
}

// Restarts in the middle of a run. Both ASSERTs matter: with 0 gems, or after a regular end, the
// last check would prove nothing about leaving.
TEST(ZuzadAdidePlayer, KeepsTheGemsOfARunThatHeLeaves)
{
    GameTest game{"ZuzadAdide"};
    PassGrid(game);
    PassGrid(game);
    game.Advance(1.1); // until the coins of the second grid have arrived
    const int gems = RunOf(game).Coins() / CoinsPerGem;
    ASSERT_GT(gems, 0);
    ASSERT_FALSE(RunOf(game).IsOver());
    game.Restart();
    EXPECT_EQ(game.TextOf("Manager/Gems"), std::to_string(gems));
}

TEST_F(RunTest, WhoOpensAClosedTrackAgainEndsTheRunAtFullSpeed)
{
    GoToNextGrid();
    AwaitCamera();
    const CellGrid& grid = PresentGrid();
    CloseTrack(Game, grid);

    const auto isLoose = [](const Ref<Cell>& cell)
    { return cell->GetBlock()->IsTrack() && !cell->GetBlock()->IsFixed(); };
    // Searches from the back, so the piece found is the loose one farthest up the grid, which the
    // train has yet to reach.
    const auto last = std::find_if(grid.Cells().rbegin(), grid.Cells().rend(), isLoose);
    Game.Drag((*last)->GetNode(), *FindPlain(grid).front(), 0.1);
    // The five seconds check the speed: at less than half a tile per second, as in a slow start,
    // the train would not get three tiles far.
    Game.Await([&] { return Run().IsOver(); }, "the train is at the new gap", 5);
}

// The swap is looked up and its block remembered before the drop, which changes the blocks of both
// cells. A mended gap must not bring the ended run back.
TEST_F(RunTest, TilesCanStillBeMovedBelowTheGameOverPopup)
{
    GoToNextGrid();
    Game.Await([&] { return Run().IsOver(); }, "the train is at the gap", 60);
    const auto swap = FindNextSwap(PresentGrid());
    const Block* piece = swap->From->GetBlock();
    Finger<FingerDown>(swap->From->GetNode());
    Finger<FingerMove>(swap->To->GetNode());
    Finger<FingerUp>(swap->To->GetNode());
    EXPECT_EQ(swap->To->GetBlock(), piece);
    EXPECT_TRUE(Run().IsOver());
}

// The hint is awaited at the start, because its absence after the return says something only if it
// was shown before.
TEST(ZuzadAdidePlayer, GoesToTheLandThatGemsBuyAndComesBack)
{
    GameTest game{"ZuzadAdide"};
    const auto isShown = [&] { return game.IsShown(HintingHand); };
    game.Await(isShown, "he is shown how to play");
    PassGrid(game);
    PassGrid(game);
    Lose(game);
    game.Tap("_gameOverPopup/Frame/_landButton");
    game.AwaitShown("Hud/_lastGameButton", 5);
    game.Tap("Hud/_lastGameButton");
    game.Await([] { return Scene::Active().Name() == "ZuzadAdide"; }, "the train drives again");
    EXPECT_FALSE(game.AdvanceUntil(isShown, 5)) << "he knows how to play";
}

TEST_F(RunTest, WhoLosesWithoutHavingClosedATrackIsShownHowToPlayAgain)
{
    // The track of the first board has no gap. Swapping tiles beside it closes nothing.
    const auto tiles = FindPlain(PresentGrid());
    Game.Drag(*tiles.front(), *tiles.back(), 0.1);
    Lose(Game);
    EXPECT_EQ(Game.TextOf(EndReason).find("Drag a piece"), std::string::npos) << "he has dragged a tile";

    Game.Tap(AgainButton);
    Game.Await([&] { return Game.IsShown(HintingHand); }, "he is shown how to play", 5);
    // `CellFromWorldPoint` gives null outside the grid, so this fails if the hand points at a tile
    // of another board.
    EXPECT_NE(PresentGrid().CellFromWorldPoint(FindNode("HintedPlace")->Position()), nullptr)
        << "on the board that the train is on";
}

// Compares the locomotive's place in every frame without tolerance, so equal runs need the same
// number of frames too. The other seed has to differ, or the first check would pass even if seeds
// had no effect.
TEST(ZuzadAdidePlayer, MeetsTheSameRunWithTheSameSeed)
{
    const auto play = [](std::uint64_t seed)
    {
        GameTest game{"ZuzadAdide", {.Seed = seed}};
        std::vector<Vector3> way;
        game.OnFrame = [&] { way.push_back(RunOf(game).GetTrain().GetNode().Position()); };
        for (int grid = 0; grid < 4; ++grid)
        {
            PassGrid(game);
        }
        return way;
    };
    const auto way = play(5);
    EXPECT_EQ(play(5), way);
    EXPECT_NE(play(6), way);
}

// The developer tools are off unless a test asks for them. With them, C would move the train on
// and S would change its speed. Grid and block are compared by address, so one replaced by its
// equal is noticed.
TEST(ZuzadAdidePlayer, HasNoKeysOfDevelopers)
{
    GameTest game{"ZuzadAdide"};
    const CellGrid& grid = RunOf(game).GetTrain().GetGrid();
    const Block* block = grid.Cells().front()->GetBlock();
    for (const Key key : {Key::C, Key::S, Key::F, Key::R})
    {
        game.PressKey(key);
    }
    game.Advance(0.2);
    EXPECT_EQ(&RunOf(game).GetTrain().GetGrid(), &grid);
    EXPECT_EQ(grid.Cells().front()->GetBlock(), block);
    EXPECT_FLOAT_EQ(RunOf(game).TrainSpeed(), 1.3f) << "still that of the intro";
}

// The speed grows by 6 percent per grid while it is below 1.4: from 1 it comes to 1.338 after five
// steps and to 1.4185 after the sixth, where it stays.
TEST_F(RunTest, CruiseSpeedGrowsUntilItIsFast)
{
    float expected = 1;
    for (int grid = 0; grid < 13; ++grid)
    {
        Game.PressKey(Key::S); // hurries, and then cruises
        EXPECT_FLOAT_EQ(Run().TrainSpeed(), expected);
        GoToNextGrid();
        expected *= expected < 1.4f ? 1.06f : 1;
    }
    EXPECT_NEAR(expected, 1.4185, 0.001);
}

// If the 3 seconds on the last board counted, 3 + 2 = 5 would be beyond the slow start of 4, and
// the train would be fast at the first check. Two more seconds complete the 4.
TEST_F(RunTest, EveryGridBeginsWithASlowStartOfItsOwn)
{
    GoToNextGrid(13); // by now the slow start lasts for four seconds only
    Game.Advance(3);
    GoToNextGrid();
    Game.Advance(2);
    EXPECT_LT(Run().TrainSpeed(), SlowStart) << "the seconds on the last board do not count";
    Game.Advance(2);
    EXPECT_GT(Run().TrainSpeed(), 1.4f);
}

// Nine tiles take the train about ten seconds, in which the player can look for the gap.
TEST(ZuzadAdidePlayer, MeetsNoGapWithinNineTilesOnceTheTrainIsFast)
{
    constexpr int firstFastBoard = 7; // from here on the train is slow for four seconds only
    constexpr int lastNewBoard = 23;  // after it the levels repeat
    GameTest game{"ZuzadAdide"};
    game.Reaction = 0.05;
    const GameManager& run = RunOf(game);
    while (run.TotalLevel() < lastNewBoard)
    {
        PassGrid(game);
        const CellGrid& grid = run.GetTrain().GetGrid();
        // Follows the track from the entry tile, which counts as the first, to the gap.
        // `EnterFrom` comes before the next step, because the exit of a curve depends on the side
        // of entry: a track that leaves one block upwards enters the next from below.
        int tiles = 1;
        for (const Block* last = grid.StartCell()->GetBlock(); Block* next = grid.NextBlock(*last); last = next)
        {
            next->EnterFrom(CellDirections::GetOpposite(last->ExitDirection()));
            ++tiles;
        }
        EXPECT_TRUE(run.TotalLevel() < firstFastBoard || tiles >= 9) << grid.LevelName();
    }
}

TEST_F(RunTest, TheNextGridCanBeMadeAnewAndEntered)
{
    // A `Ref` turns null when its object is destroyed, so the check after the key shows that the
    // old tiles are gone.
    const Ref<Cell> old = NextGrid().Cells().front();
    Game.PressKey(Key::F); // fills the next grid with random tiles
    EXPECT_FALSE(old);

    Game.Advance(0.5); // the train goes on
    GoToNextGrid();
    Game.Advance(0.5);
    EXPECT_EQ(&PresentGrid(), Run().Grids().at(1).Get());
}

TEST_F(RunTest, TheBoardOnWhichTheHandShowsTheFirstMoveCanBeSkipped)
{
    Game.Await([&] { return Game.IsShown(HintingHand); }, "the hand is shown", 5);
    GoToNextGrid(5); // the board has been destroyed by now
    Game.Advance(2);
    EXPECT_FALSE(Game.IsShown(HintingHand));
}

// The finger stays down through the station and into the next grid. The station keeps its own
// speed even then, and the slow start of the new board has to win over the held button.
TEST_F(RunTest, WhoHurriesIntoAGridStillStartsSlowlyThere)
{
    Finger<FingerDown>(HurryButton);
    EXPECT_EQ(Run().TrainSpeed(), HurrySpeed);
    GoToStation();
    EXPECT_EQ(Run().TrainSpeed(), StationSpeed);
    GoToNextGrid();
    Finger<FingerUp>(HurryButton);
    EXPECT_LT(Run().TrainSpeed(), SlowStart);
}

TEST_F(RunTest, TheHurryButtonIsGreyUntilTheTrackIsClosed)
{
    const auto color = [] { return FindNode("_speedButton")->Get<Image>()->GetColor(); };
    GoToNextGrid();
    EXPECT_EQ(color(), Palette::Muted);
    CloseTrack(Game, PresentGrid());
    EXPECT_EQ(color(), Palette::Accent);
}

TEST_F(RunTest, ATileThatIsTouchedWhileTheTrainArrivesLeavesTheHurryButtonUsable)
{
    GoToNextGrid();
    // The piece last moved is loose and part of the track, so lifting it opens a closed track.
    // Dropping it on its own place has to close the track again, without a swap.
    const Node& tile = *CloseNextTrack();
    Finger<FingerDown>(tile);
    GoToNextGrid();
    EXPECT_FALSE(Run().IsWayFree()) << "the tile in the air leaves a gap";
    Finger<FingerUp>(tile);
    EXPECT_TRUE(Run().IsWayFree());
}

TEST(ZuzadAdidePlayer, DoesNotTakeTheBlockBelowTheHurryButton)
{
    GameTest game{"ZuzadAdide", {.ScreenSize = {1400, 900}}};
    PassGrid(game);
    game.Advance(2); // the view follows
    CellGrid& grid = RunOf(game).GetTrain().GetGrid();
    constexpr IntVector2 belowButton{4, 0}; // on a wide screen
    // Puts a movable tile there; otherwise there might be nothing to take, and the last check
    // would pass without meaning.
    grid.CreateBlock(*grid.GetCell(belowButton), grid.BlockTypes(), CellGrid::PlainBlock);
    const Vector2 upperEdge = Spot(HurryButton).Look().Pixel + Vector2(0, 16);
    Input& input = game.GetEngine().Get<Input>();
    // The point, 16 pixels above the middle of the button, has to lie on the button still, or the
    // touch would rightly take the tile.
    ASSERT_TRUE(input.IsOverUI(upperEdge));
    input.Post(FingerDown{0, upperEdge});
    game.Advance(0.1);
    EXPECT_FALSE(grid.Get<BlockDrag>()->Dragged());
}

// The first board is closed, so the speed of 6 outlasts the touch of 0.2 seconds. On the next one,
// which has a gap, the button changes nothing, neither while held nor after.
TEST_F(RunTest, HurryOutlastsTheFingerOnAClosedTrackOnly)
{
    const CellGrid& closed = PresentGrid();
    Game.Hold(HurryButton, 0.2);
    EXPECT_EQ(Run().TrainSpeed(), HurrySpeed);
    Game.Await([&] { return &PresentGrid() != &closed; }, "the train has left");
    const float slow = Run().TrainSpeed();
    EXPECT_LT(slow, SlowStart);
    Finger<FingerDown>(HurryButton);
    EXPECT_EQ(Run().TrainSpeed(), slow);
    Finger<FingerUp>(HurryButton);
    EXPECT_EQ(Run().TrainSpeed(), slow);
}

TEST_F(RunTest, EachStationPaysForEveryPassangerAndBeginsAnotherLand)
{
    int coins = 0;
    // The coins add up over the four stations: 0, 20, 25 and 35. Keys skip the boards between, so
    // the passengers are those added here.
    for (const auto& [passangers, land] :
         {std::pair{0, "Golden Wood"}, {4, "Cactus Canyon"}, {1, "Snowy Pass"}, {2, "Green Valley"}})
    {
        SCOPED_TRACE(passangers);
        for (int i = 0; i < passangers; ++i)
        {
            Run().Cars().AddPassanger();
        }
        // Adding 2 before the division rounds up: 0 passengers need no car, 1 or 2 need one, and 4
        // need two.
        EXPECT_EQ(Run().Cars().Cars().size(), (passangers + 2) / 3) << "each car has three seats";

        GoToStation();
        coins += CoinsPerPassanger * passangers;
        EXPECT_EQ(Run().Coins(), coins);
        EXPECT_EQ(Game.TextOf("_stationPrompt/_stationName"), land);
        EXPECT_EQ(Game.TextOf("_stationPrompt/_stationPassangers"),
                  fmt::format("{} passenger{} delivered", passangers, passangers == 1 ? "" : "s"));
        EXPECT_EQ(Game.TextOf("_stationPrompt/_stationEarnings"), std::to_string(CoinsPerPassanger * passangers));
        EXPECT_EQ(Run().Cars().Passangers(), 0);

        GoToNextGrid();
        EXPECT_TRUE(Run().Cars().Cars().empty());
    }
}

TEST_F(RunTest, CarsLeftAtAStationAreEmptyAndStayWhereTheyAre)
{
    while (!PresentGrid().IsStation())
    {
        PassGrid(Game);
    }
    // Held as a `Ref` of its own, since the run's list is cleared while the car stays with its
    // grid.
    const Ref<Train> car = Run().Cars().Cars().front();
    PassGrid(Game);
    EXPECT_EQ(car->GetNode().FindBelow("Back")->LocalScale(), Vector3(0)) << "the passenger has got off";

    const Vector3 place = car->GetNode().Position();
    // When a run ends with cars, every vehicle tries to go on. The old car must not.
    Run().Cars().AddPassanger();
    Lose(Game);
    Game.Advance(1);
    EXPECT_TRUE(car && car->GetNode().Position() == place);
}

// Takes the largest distance between neighbouring vehicles over twelve grids. Frame times go round
// 0.12, 0.08 and 0.2 seconds, so vehicles overshoot the ends of tiles by different amounts.
// `Train` keeps that surplus for the next block; if dropped, the differences would add up from
// tile to tile.
TEST_F(RunTest, CarsKeepTheirDistanceWhenFramesAreLongAndUneven)
{
    constexpr double frameTimes[] = {0.12, 0.08, 0.2};
    float farthest = 0;
    std::size_t frame = 0;
    Game.OnFrame = [&]
    {
        Game.GetEngine().GetClock().SetFrameTime(frameTimes[frame++ % std::size(frameTimes)]);
        const Node* ahead = &Run().GetTrain().GetNode();
        for (const Ref<Train>& car : Run().Cars().Cars())
        {
            farthest = std::max(farthest, glm::distance(car->GetNode().Position(), ahead->Position()));
            ahead = &car->GetNode();
        }
    };
    for (int grid = 0; grid < 12; ++grid)
    {
        PassGrid(Game);
    }
    EXPECT_GT(farthest, 0.5f) << "there were cars";
    EXPECT_LT(farthest, 4) << "vehicles that lost the rest of a frame after each tile would drift apart";
}

// The first board's track is whole from the start, yet the train boosts only when the next one is
// closed as well. That has to happen while the train is still on the first.
TEST_F(RunTest, ASwapOnTheNextGridCompletesItOnceThatIsClosedToo)
{
    Game.Advance(0.1); // the next grid takes its track apart when it starts
    const CellGrid& next = NextGrid();
    while (const auto swap = FindNextSwap(next))
    {
        EXPECT_FALSE(Run().GetTrain().IsBoosting()) << "only the train's own track is closed";
        Game.Drag(swap->From->GetNode(), swap->To->GetNode(), 0.1);
        Game.Advance(0.3);
    }
    EXPECT_TRUE(Run().GetTrain().IsBoosting());
    EXPECT_NE(&PresentGrid(), &next);
}

TEST(ZuzadAdidePlayer, IsWarnedOfTheGapAndToldWhatToDoIfHeOnlyWatches)
{
    GameTest game{"ZuzadAdide"};
    const Node& mark = *FindNode("Gap Warning")->FindBelow("Gap Mark");
    EXPECT_FALSE(mark.IsActive());
    game.Await([&] { return mark.IsActive(); }, "he is warned", 40);
    game.Advance(1);
    EXPECT_FALSE(RunOf(game).IsOver());
    const Vector3 gap = mark.Position();
    game.Await([&] { return RunOf(game).IsOver(); }, "the train is at the gap", 10);
    // The train stops at the near edge of the missing tile, half a tile from the mark in its
    // middle, so 0.7 allows for little more.
    EXPECT_LT(glm::distance(RunOf(game).GetTrain().GetNode().Position(), gap), 0.7f) << "at the gap's edge";
    EXPECT_THAT(game.TextOf(EndReason), testing::StartsWith("Drag a piece of track"));
}

// Bends the track of the first board to the right in the fourth row and leads it to the rim.
// Beyond the rim there is no cell to mark, so the mark goes on the last piece.
TEST_F(RunTest, TheLastPieceIsMarkedWhereTheTrackLeadsOffTheGrid)
{
    CellGrid& grid = Run().GetTrain().GetGrid();
    constexpr int across = 2;
    constexpr int toTheRight = 3;
    IntVector2 place = grid.StartCell()->Coordinates() + IntVector2(0, 3);
    grid.CreateBlock(*grid.GetCell(place), grid.BlockTypes(), toTheRight);
    // Counts up in the condition, so after the loop `place.x` equals the width, and `place.x - 1`
    // is the last column.
    while (++place.x < grid.GridSize().x)
    {
        grid.CreateBlock(*grid.GetCell(place), grid.BlockTypes(), across);
    }
    Game.Await([&] { return Run().IsOver(); }, "the train is at the rim", 40);
    const Node& mark = *FindNode("Gap Warning")->FindBelow("Gap Mark");
    EXPECT_TRUE(mark.IsActive());
    EXPECT_EQ(mark.Position(), grid.GetCell({place.x - 1, place.y})->GetNode().Position());
}

TEST_F(RunTest, TheEndTellsTheBoard)
{
    // Both cases run in one game. The count begins at 1, so 4 grids with a station lead to 1 + 4 -
    // 1 = 4. The second run ends on its first board.
    for (const auto& [gridsPassed, words] : {std::pair{4, "You reached board 4!"}, // one of the four is a station
                                             {0, "The train was quicker this time."}})
    {
        SCOPED_TRACE(words);
        GoToNextGrid(gridsPassed);
        AwaitCamera();
        SwapPlainTiles(); // who only watches is told something else
        Lose(Game);
        EXPECT_THAT(Game.TextOf(EndReason), testing::StartsWith(words));
        Game.Tap(AgainButton);
        Game.Advance(2); // the scene begins anew
    }
}

// The swaps of `CloseNextTrack` bypass the player's input. The board is whole when the train
// enters, yet there is no boost: being closed is not enough.
TEST_F(RunTest, OnlyASwapCompletesAGrid)
{
    GoToNextGrid();
    CloseNextTrack();
    GoToNextGrid();
    Game.Advance(0.5);
    EXPECT_FALSE(Run().GetTrain().IsBoosting()) << "the player has swapped nothing";
}

// The finger is not lifted, so the cell below it stays a gap. `IsTraveled` shows that the train
// did not drive onto it.
TEST_F(RunTest, APieceThatIsStillHeldOverTheGapComesTooLate)
{
    GoToNextGrid();
    AwaitCamera();
    const auto swap = FindNextSwap(PresentGrid());
    Finger<FingerDown>(swap->From->GetNode());
    Finger<FingerMove>(swap->To->GetNode());
    Game.Await([&] { return Run().IsOver(); }, "the train has come to the gap", 40);
    EXPECT_FALSE(swap->To->IsTraveled());
}

TEST_F(RunTest, ABlockThatCannotBeDroppedGoesBack)
{
    const CellGrid& grid = NextGrid();
    const Node& cell = *FindPlain(grid).front();
    const Block* block = cell.Get<Cell>()->GetBlock();
    const Node& onOtherBoard = *FindPlain(PresentGrid()).back();
    for (const Node* target : {FindObstacles(grid).back(), &onOtherBoard})
    {
        Game.Drag(cell, *target, 0.3);
        Game.Advance(0.15);
        EXPECT_EQ(cell.Get<Cell>()->GetBlock(), block);
        EXPECT_EQ(block->GetNode().Position(), cell.Position());
        // What the finger passed on its way has its own colors again.
        for (const Ref<Cell>& passed : grid.Cells())
        {
            const Node& ground = *passed->GetBlock()->GetNode().FindBelow("Body/VariationA");
            EXPECT_EQ(ground.Get<Renderer>()->GetTint(), Color::White) << ground.Path();
        }
    }
    EXPECT_EQ(Game.TextOf("Canvas/Advice"), "Each board keeps its own tiles");
}

TEST_F(RunTest, ADropIsHeardOnceAndAShuffleNotAtAll)
{
    const auto heard = []
    { return std::ranges::count(Engine::Current().Get<Audio>().Plays(), "ZuzadAdide/PlaceSound", &AudioPlay::Clip); };
    GoToNextGrid(2);
    AwaitCamera();
    // Two more boards have been entered by now, and shuffling them made no sound. The swap below
    // moves two blocks but is heard once.
    EXPECT_EQ(heard(), 0);
    SwapPlainTiles();
    Game.Advance(0.5);
    EXPECT_EQ(heard(), 1);
}

// When the train leaves the board, the lifted block has 0.2 seconds to return, although the finger
// is still down. The late lift at the end finds no block to drop.
TEST_F(RunTest, ABlockInTheAirGoesBackWhenTheTrainLeaves)
{
    const Node& cell = *FindPlain(PresentGrid()).front();
    const Node& block = cell.Get<Cell>()->GetBlock()->GetNode();
    Finger<FingerDown>(cell);
    EXPECT_GT(block.Position().y, 1);
    GoToNextGrid();
    Game.Advance(0.2);
    EXPECT_EQ(block.Position(), cell.Position());
    Finger<FingerUp>(Spot::MiddleOfScreen());
}

TEST_F(RunTest, ALevelThatIsMissingGivesWayToANewOne)
{
    Game.ExpectError("No such file in");
    // Replaces the list of levels by one name without a file. The error is announced beforehand,
    // because it comes up while the next grid is made.
    FromJson(TypeOf<GameManager>(), &Run(), Json::Parse(R"({"_levels": ["Nowhere"]})"));
    GoToNextGrid();
    // An end cell shows that a level has taken the place of the missing one; passing two grids
    // shows that the run goes on over it.
    EXPECT_TRUE(NextGrid().EndCell());
    PassGrid(Game);
    PassGrid(Game);
}

TEST_F(RunTest, ADamagedPlayerFileGivesNothing)
{
    Files& files = Game.GetEngine().GetFiles();
    EXPECT_FALSE(SaveSystem::LoadPlayerData());
    Run().Cars().AddPassanger();
    GoToStation();
    SaveSystem::SavePlayerData(Run());
    EXPECT_EQ(SaveSystem::LoadPlayerData()->currency, CoinsPerPassanger);

    const std::string text = *files.Read("player.data");
    Game.ExpectError("player.data is damaged");
    // The text is emptied, loses its first character, gets one too many at the end, or has its
    // first one changed at the same length. Each time nothing must be loaded, rather than wrong
    // values.
    for (const std::string& damaged : {std::string(), text.substr(1), text + "5", "?" + text.substr(1)})
    {
        files.Write("player.data", damaged);
        EXPECT_FALSE(SaveSystem::LoadPlayerData());
    }
}
}

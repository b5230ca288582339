#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

#include <vector>

namespace Corvalenta::Home
{
namespace
{
TEST(HomeAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(HomePictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(HomeFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("Home", /*seconds=*/100), "");
}

TEST(HomeStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("Home"), "");
}

Shared::Round BuyPieceByPiece(Player& player)
{
    AwaitGarden(player);
    return [&player] { BuyLand(player); };
}

TEST(HomeRestarts, PayEverythingOnce)
{
    // The item of the first chest would begin the tutorial at the next start.
    const PlayersFiles richPlayer{{"save_state.json", R"({"LastSavedVersion": "1.0.0", "SoftCurrency": 9000,
        "FirstTimeUserExperienceSaveState": {"HasSeenItemTutorial": true}})"}};
    PlayersFiles withLand = richPlayer;
    withLand["home.json"] = R"({"GridSaveState": {"UnlockedSectionIds": ["C1", "E1", "W1"]}})";
    Shared::Milestones land{
        .Game = "Home", .Steps = {"GridSaveState", "UnlockedSectionIds"}, .Files = withLand, .Begin = &BuyPieceByPiece};
    // Here the player opens no hidden chests, whose contents are random, so even his coins must be the same.
    EXPECT_EQ(Shared::CheckRestarts(land), "");

    land.Files = richPlayer;
    land.AfterRound = [](Player& player)
    {
        while (FindItem(HiddenChestItemId))
        {
            OpenHiddenChest(player);
        }
    };
    land.ByChance = {"coins", "gems", "tokens"};
    EXPECT_EQ(Shared::CheckRestarts(land), "");
}

TEST(HomeDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("Home", "home.json"), "");
}

TEST(HomeGrid, WallsCoverEveryCellAroundTheLandOnce)
{
    // The lowest cell and the size of each wall around a single open cell.
    const std::vector<GridBox> ring{
        {{-1, 0, -1}, {3, 10, 1}}, {{-1, 0, 0}, {1, 10, 2}}, {{0, 0, 1}, {2, 10, 1}}, {{1, 0, 0}, {1, 10, 1}}};
    EXPECT_EQ(BoundaryAround({{0, 0, 0}}), ring);
    EXPECT_TRUE(BoundaryAround({}).empty());
}
}
}

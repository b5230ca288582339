#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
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
    EXPECT_EQ(CheckRandomFingers("Home", 100), "");
}

TEST(HomeStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("Home"), "");
}

TEST(HomeDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("Home", "home.json"), "");
}

TEST(HomeGrid, WallsCoverEveryCellAroundTheLandOnce)
{
    const std::vector<GridBox> ring{
        {{-1, 0, -1}, {3, 10, 1}}, {{-1, 0, 0}, {1, 10, 2}}, {{0, 0, 1}, {2, 10, 1}}, {{1, 0, 0}, {1, 10, 1}}};
    EXPECT_EQ(BoundaryAround({{0, 0, 0}}), ring);
    EXPECT_TRUE(BoundaryAround({}).empty());
}
}
}

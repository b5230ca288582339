#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RestaurantAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RestaurantPictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RestaurantFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RovivOvoduze", 120), "");
}

TEST(RestaurantStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RovivOvoduze"), "");
}

TEST(RestaurantDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RovivOvoduze", "rovivovoduze.json"), "");
}

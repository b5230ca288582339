#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZiviVevuzerAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ZiviVevuzerAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(ZiviVevuzerFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZiviVevuzer", 120), "");
}

TEST(ZiviVevuzerStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ZiviVevuzer"), "");
}

TEST(ZiviVevuzerDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZiviVevuzer", "zivivevuzer.json"), "");
}

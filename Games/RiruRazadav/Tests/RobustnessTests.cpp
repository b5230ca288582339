#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RiruRazadavAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RiruRazadavAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RiruRazadavFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RiruRazadav", 120), "");
}

TEST(RiruRazadavDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RiruRazadav", "rirurazadav.json"), "");
}

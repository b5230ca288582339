#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZiruvAridiAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ZiruvAridiAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(ZiruvAridiFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZiruvAridi", 120), "");
}

TEST(ZiruvAridiDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZiruvAridi", "ziruvaridi.json"), "");
}

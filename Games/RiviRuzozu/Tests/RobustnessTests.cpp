#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RiviRuzozuFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RiviRuzozu", 120), "");
}

TEST(RiviRuzozuStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RiviRuzozu"), "");
}

TEST(RiviRuzozuDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RiviRuzozu", "riviruzozu.json"), "");
}

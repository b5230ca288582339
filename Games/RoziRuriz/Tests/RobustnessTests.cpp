#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::RoziRuriz
{
TEST(RoziRurizFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RoziRuriz", 120), "");
}

TEST(RoziRurizStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RoziRuriz"), "");
}

TEST(RoziRurizDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RoziRuriz", "roziruriz.json"), "");
}
}

/*
 * Runs RoziRuriz through four ready-made checks for random fingers, standstill, a damaged record
 * and restarts. Each check returns a text that must be empty, so a failing test prints what the
 * check returned.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::RoziRuriz
{
TEST(RoziRurizFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RoziRuriz", /*seconds=*/120), "");
}

TEST(RoziRurizStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RoziRuriz"), "");
}

TEST(RoziRurizDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RoziRuriz", "roziruriz.json"), "");
}

TEST(RoziRurizRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "RoziRuriz", .Steps = {"Attempt"}, .Stars = {"bf_match_complete"}}), "");
}
}

/*
 * Runs five ready-made checks on the game's assets, on random touches, on standstill, on a damaged
 * record and on restarts. Each check returns a text and the tests expect an empty one, so a
 * failing test prints what the check returned.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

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
    EXPECT_EQ(CheckRandomFingers("ZiruvAridi", /*seconds=*/120), "");
}

TEST(ZiruvAridiStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ZiruvAridi"), "");
}

TEST(ZiruvAridiDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZiruvAridi", "ziruvaridi.json"), "");
}

// The step is a counter in the game's saved record, `TotalWonLevelsCount`.
TEST(ZiruvAridiRestarts, PayEverythingOnce)
{
    EXPECT_EQ(
        Shared::CheckRestarts({.Game = "ZiruvAridi", .Steps = {"TotalWonLevelsCount"}, .Mission = "complete-levels"}),
        "");
}

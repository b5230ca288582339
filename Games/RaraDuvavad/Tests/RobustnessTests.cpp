/*
 * Runs the shared checks for random input, standstill, damaged records and restarts on this game.
 * Each check returns a text that is empty on success, so a failed comparison prints what went
 * wrong.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::RaraDuvavad
{
TEST(RaraDuvavadFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RaraDuvavad"), "");
}

TEST(RaraDuvavadStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RaraDuvavad"), "");
}

TEST(RaraDuvavadDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RaraDuvavad", "raraduvavad.json"), "");
}

TEST(RaraDuvavadRestarts, PayEverythingOnce)
{
    // The restart check gets the names of the saved count, the report and the mission to watch.
    EXPECT_EQ(Shared::CheckRestarts({.Game = "RaraDuvavad",
                                     .Steps = {"CompletedLevelCount"},
                                     .Stars = {"wc_level_completed"},
                                     .Mission = "complete-level"}),
              "");
}
}

/*
 * Runs the checks that the engine and the shared code offer on this game: assets, pictures, random
 * touches, standstill, a damaged record and restarts. Each check returns a text, which a failed
 * comparison prints.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(VerurAvivezerAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(VerurAvivezerPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(VerurAvivezerFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("VerurAvivezer"), "");
}

TEST(VerurAvivezerStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("VerurAvivezer"), "");
}

TEST(VerurAvivezerDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("VerurAvivezer", "veruravivezer.json"), "");
}

TEST(VerurAvivezerRestarts, PayEverythingOnce)
{
    // The step has the name of a member of the saved record, so the two must change together.
    EXPECT_EQ(Shared::CheckRestarts(
                  {.Game = "VerurAvivezer", .Steps = {"TotalBattlesCompletedCount"}, .Mission = "finish-battle"}),
              "");
}

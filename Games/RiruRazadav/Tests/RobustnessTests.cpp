/*
 * Runs the checks shared by the games on this one: its assets and pictures, random touches,
 * standstill, damaged records and restarts. Each check gives its findings as text, which is
 * compared as a whole, so a failing test prints what was found.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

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
    EXPECT_EQ(CheckRandomFingers("RiruRazadav", /*seconds=*/120), "");
}

TEST(RiruRazadavStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RiruRazadav"), "");
}

TEST(RiruRazadavDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RiruRazadav", "rirurazadav.json"), "");
}

TEST(RiruRazadavRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "RiruRazadav", .Steps = {"Level"}}), "");
}

#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/Player.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ExampleGameFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ExampleGame"), "");
}

TEST(ExampleGameStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ExampleGame", {"_frameCountText"}), "");
}

TEST(ExampleGameDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ExampleGame", "examplegame.json"), "");
}

TEST(ExampleGameRestarts, PayEverythingOnce)
{
    const auto watch = [](Player& player) -> Shared::Round
    { return [&player] { player.AdvanceUntil([] { return false; }, 8); }; };
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ExampleGame",
                                     .Steps = {"StatsSaveState", "ChestsClaimedCount"},
                                     .File = "save_state.json",
                                     .Begin = watch}),
              "");
}

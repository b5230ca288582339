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
    // The screen goes on counting frames.
    EXPECT_EQ(Shared::CheckStandstill("ExampleGame", {"_frameCountText"}), "");
}

TEST(ExampleGameDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ExampleGame", "examplegame.json"), "");
}

TEST(ExampleGameRestarts, PayEverythingOnce)
{
    // The player takes the chests that he is offered only while he waits for something, and not in `Advance`.
    constexpr double secondsPerRound = 8;
    const auto watch = [](Player& player) -> Shared::Round
    { return [&player] { player.AdvanceUntil([] { return false; }, secondsPerRound); }; };
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ExampleGame",
                                     .Steps = {"StatsSaveState", "ChestsClaimedCount"},
                                     .File = "save_state.json",
                                     .Begin = watch}),
              "");
}

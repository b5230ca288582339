/*
 * Checks the hub as a whole: its assets, pictures, random touches, standstill, restarts and a
 * damaged record. Each test calls one shared check and compares the text that it returns. The
 * restart test also supplies a starting record and the actions to play.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::GameHub
{
namespace
{
TEST(GameHubAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(GameHubPictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(GameHubFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("GameHub", /*seconds=*/100), "");
}

TEST(GameHubStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("GameHub"), "");
}

// Takes what guests have paid, and buys rooms with it.
Shared::Round BuyRooms(Player& player)
{
    // The coins are collected here, before the round is returned, so the round itself only has to
    // buy.
    AwaitHouse(player);
    WalkInHouse(player, CoinPile);
    player.Stand(1);
    return [&player]
    {
        // Searched anew in each round. With rooms 0 and 1 unlocked in the record, the first
        // purchase is room 2.
        int next = 0;
        while (DoesRoomStand(next))
        {
            ++next;
        }
        BuyRoom(player, next);
    };
}

// The record holds 2000 coins and 300 more in the pile, so both collecting and buying take place.
TEST(GameHubRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts(
                  {.Game = "GameHub",
                   .Steps = {"Rooms"},
                   .Files = {{"save_state.json", R"({"LastSavedVersion": "1.0.0", "SoftCurrency": 2000})"},
                             {"gamehub.json", R"({"Rooms": [{"IsUnlocked": true}, {"Index": 1, "IsUnlocked": true}],
                                  "VisitorBankStack": 300, "HasSeenTutorialCompleteMessage": true,
                                  "HasSeenFirstRoomAssignmentTutorial": true})"}},
                   .Begin = &BuyRooms}),
              "");
}

TEST(GameHubDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("GameHub", "gamehub.json"), "");
}
}
}

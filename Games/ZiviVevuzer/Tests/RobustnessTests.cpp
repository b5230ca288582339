/*
 * Runs this game through the general checks for assets, pictures, random fingers, standstill,
 * damaged records and restarts. The checks hand back text, which each test compares with the
 * expected one, so a failed test prints what was found. The restart test alone brings its own
 * parts: a start that waits for the town and returns a repeatable round, and a reader that counts
 * the goods in the saved record.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Testing/Mayor.h"
#include "Games/ZiviVevuzer/Testing/Towns.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

#include <map>

using namespace Corvalenta;
using namespace Corvalenta::ZiviVevuzer;

namespace
{
constexpr int Wood = 1; // its identifier in the record
}

TEST(ZiviVevuzerAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ZiviVevuzerAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(ZiviVevuzerFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZiviVevuzer", /*seconds=*/120), "");
}

TEST(ZiviVevuzerStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ZiviVevuzer"), "");
}

TEST(ZiviVevuzerDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZiviVevuzer", "zivivevuzer.json"), "");
}

TEST(ZiviVevuzerRestarts, PayEverythingOnce)
{
    const auto fellPalms = [](Player& player) -> Shared::Round
    {
        Mayor{player}.AwaitTown();
        return [mayor = Mayor{player}]() mutable
        {
            // The stock is read when a round begins and not at the start of the game, so that a
            // round asks for wood on top of what is there: from 2, it lasts until there are at
            // least 3.
            const int wood = Mayor::Stock("Wood");
            mayor.EarnUntil([wood] { return Mayor::Stock("Wood") > wood; }, "a palm is felled");
        };
    };
    const auto buildHuts = [](Player& player) -> Shared::Round
    {
        Mayor{player}.AwaitTown();
        player.Tap(Mayor::BuildButton);
        return [mayor = Mayor{player}]() mutable
        {
            // Counts the huts anew in each round, so that the row grows without overlap: with 0
            // huts the next one goes to x = -2, with 3 to x = 1.
            const Vector3Int nextInRow{Mayor::Count("Clay Hut") - 2, 0, 1};
            mayor.Build("Clay Hut", nextInRow);
        };
    };
    const auto goods = [](const PlayersFiles& files)
    {
        // Reads what was saved and not the running game; at() throws if the record is missing.
        const auto record = FromJson<ZiviVevuzerSaveState>(Json::Parse(files.at(RecordFile)), RecordFile);
        return std::map<std::string, int>{{"wood", record.Resources->at(Wood)}, {"blocks", std::ssize(*record.Blocks)}};
    };
    // With each palm comes its wood, and with each hut goes its price.
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZiviVevuzer",
                                     .Steps = {"Resources", std::to_string(Wood)},
                                     .Files = {{RecordFile, TownRecord({"pppp", "pWHp"}, {{"Wood", 2}})}},
                                     .Begin = fellPalms,
                                     .Goods = goods}),
              "");
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZiviVevuzer",
                                     .Steps = {"Blocks"},
                                     .Files = {{RecordFile, TownRecord({"WH"}, {{"Wood", 200}})}},
                                     .Begin = buildHuts,
                                     .Goods = goods}),
              "");
}

/*
 * Hands the game to shared checks for random fingers, standstill, a damaged record and restarts,
 * and a check passes when it returns an empty text. The checks for restarts need somebody who
 * plays, so each gets a function that turns a `Player` into a `Round`, a callable that does one
 * small step per call. One plays the tutorial by reading its texts. The other raises land, while a
 * third function reads from the files what the player owns.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/Player.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

using namespace Corvalenta;

namespace
{
// Three rows of five, from the back to the front, and then again from the beginning.
Vector3 BuildingPlace(int tap)
{
    // The column changes with each tap, the row after five. Tap 7 gives x = 7 % 5 - 2 = 0 and z =
    // 2 - 1 * 2 = 0, and tap 15 is back at {-2, 0, 2}.
    return Vector3(tap % 5 - 2, 0, 2 - tap / 5 % 3 * 2);
}

// A player who does only what the texts ask for. The text about merging does not stay, so he remembers it.
Shared::Round ObeyTutorial(Player& player)
{
    using TownMerge::Islander;
    // `taps` and `canMerge` live in the closure and carry over from one step to the next. The
    // player is held by reference and must outlive the round.
    return [&player, islander = Islander{player}, taps = 0, canMerge = false]() mutable
    {
        if (!player.AdvanceUntil([] { return Islander::IsRunning(); }, 20))
        {
            throw PlayerError("no island is shown");
        }
        if (Islander::Isle().GetTapToBuild())
        {
            // The text is needed for the first tap only. After that he builds on, even if it has
            // gone.
            if (taps > 0 || Islander::Reads("tap anywhere"))
            {
                player.Tap(BuildingPlace(taps));
                ++taps;
            }
            player.Advance(0.3);
            return;
        }
        canMerge |= Islander::Reads("merg");
        const bool hasWork =
            canMerge || Islander::Reads("raise") || Islander::Reads("item containers") || Islander::Reads("dispense");
        if (!hasWork)
        {
            player.Advance(0.3);
            return;
        }
        islander.AwaitBoard();
        // `canMerge` stays true once it is set, so the texts about containers and dispensing have
        // to be asked for before it, or merging would hide them. Land is raised here only as long
        // as no text has spoken of merging.
        if (Islander::Reads("item containers"))
        {
            player.Tap(Islander::AddButton);
        }
        else if (Islander::Reads("dispense"))
        {
            islander.Hold(*Islander::Find(Islander::Crate()), Islander::EmptyingSeconds);
        }
        else if (canMerge)
        {
            islander.PlayOn();
        }
        else
        {
            islander.RaiseLand();
        }
        player.Advance(0.3);
    };
}
}

TEST(TownMergeFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("TownMerge", /*seconds=*/160), "");
}

TEST(TownMergeStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("TownMerge"), "");
}

TEST(TownMergeDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("TownMerge", "townmerge.json"), "");
}

TEST(TownMergeRestarts, LeaveAWayToTheEndOfTheTutorial)
{
    // The order matters: `Isle()` is asked only if a game is running, which need not be so around
    // a restart.
    const auto areOver = [] { return TownMerge::Islander::IsRunning() && !TownMerge::Islander::Isle().IsInTutorial(); };
    EXPECT_EQ(Shared::CheckTutorialRestarts({"TownMerge", &ObeyTutorial, areOver}), "");
}

// Each tile that the player raises brings a star.
TEST(TownMergeRestarts, PayEverythingOnce)
{
    // Only the first level's land is above the water. `JustReachedLevel(3)` would have raised the
    // second level's tiles too and left fewer to raise.
    TownMerge::TownMergeSaveData board = TownMerge::SettledIsland(1);
    board.Playerlevel = 3; // so seven tiles can be raised
    const auto raiseLand = [](Player& player) -> Shared::Round
    {
        TownMerge::Islander islander{player};
        islander.AwaitIsland(30);
        // The round keeps its own copy, as the local `islander` ends with this call.
        return [islander]() mutable { islander.RaiseLand(); };
    };
    const auto goods = [](const PlayersFiles& files)
    {
        // The board is JSON inside a string of the record, so it takes two passes to read.
        const auto record =
            FromJson<TownMerge::TownMergeSaveState>(Json::Parse(files.at("townmerge.json")), "the record");
        const auto saved = FromJson<TownMerge::TownMergeSaveData>(Json::Parse(record.PrototypeSaveString), "the board");
        const auto land = std::ranges::count_if(saved.Blocks, [](const TownMerge::BlockData& block)
                                                { return block.ID == "Ground" && !block.Sunken; });
        return std::map<std::string, int>{
            {"land", land}, {"experience", saved.XpCount}, {"money for crates", saved.CoinCount}};
    };
    EXPECT_EQ(Shared::CheckRestarts({.Game = "TownMerge",
                                     .Steps = {"MissionRoadSaveState", "StarsGained", "townmerge"},
                                     .Files = TownMerge::FilesWith(board),
                                     .File = "save_state.json",
                                     .Begin = raiseLand,
                                     .Goods = goods}),
              "");
}

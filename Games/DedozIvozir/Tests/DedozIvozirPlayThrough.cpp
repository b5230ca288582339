/*
 * Plays the game as a player would, from the first level to the menu of the fourteenth. Each round
 * awaits the menu with the right number, wins the level and buys what the menu points at. Between
 * the fourth and fifth wins he is made to fail twice, and only the first failure is followed by a
 * revive.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Games/DedozIvozir/Testing/Runner.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

#include <string>

using namespace Corvalenta;
using namespace Corvalenta::DedozIvozir;

namespace
{
void AwaitLevel(Player& player, Runner& runner, int number)
{
    runner.AwaitMenu();
    player.Await([&]
                 { return player.TextOf("DedozIvozirMenuUiRoot/_levelNumberText") == fmt::format("Level {}", number); },
                 fmt::format("level {} waits", number), 1);
}

// Buys what the menu points at.
void BuyUpgrade(Player& player)
{
    for (const char* const upgrade : {Runner::UpgradeKick, Runner::UpgradeWall})
    {
        if (player.IsShown((std::string(upgrade) + "/_pointer").c_str()))
        {
            player.Tap(upgrade);
            player.Advance(0.8);
        }
    }
}
}

PLAY_THROUGH("DedozIvozir")
{
    Runner runner{player};
    for (int level = 1; level <= 4; ++level)
    {
        AwaitLevel(player, runner, level);
        runner.WinLevel();
        BuyUpgrade(player);
    }
    // The label reads one more than the saved level, so "LVL 1" means that nothing was bought in
    // four rounds.
    player.Await([&] { return player.TextOf("DedozIvozirMenuUiRoot/_kickLevelButton/_levelText") != "LVL 1"; },
                 "the kick was upgraded", 1);

    runner.Run(Runner::Aim::Crash);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Runner::Revive);
    player.Await([&] { return !player.IsShown(Runner::Revive); }, "he is revived");
    runner.Run(Runner::Aim::Starve);
    player.AwaitShown(Runner::Punch);
    // Nobody taps the punch button, so the boss wins within these 30 seconds.
    player.AwaitShown(Runner::Revive, 30);

    // The heart runs out, and he tries again. The thirteenth level is the first that is generated.
    for (int level = 5; level <= 13; ++level)
    {
        AwaitLevel(player, runner, level);
        BuyUpgrade(player);
        runner.WinLevel();
    }
    AwaitLevel(player, runner, 14);
}

/*
 * Plays from level 1 into level 4 through the real screens, with both ways to win a prize and two
 * ways to lose. Each `AwaitLevel` also checks the result before it: a win raises the number, a
 * loss keeps it. The steps share one saved game, so coins and upgrades carry over and their order
 * matters.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"
#include "Games/DodorEvovuv/Testing/Driver.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

using namespace Corvalenta;
using DodorEvovuv::Driver;

namespace
{
void Expect(Player& player, bool holds, std::string_view what)
{
    // The caller has already evaluated `holds`, so waiting could not change it.
    player.Await([holds] { return holds; }, what, 0);
}

void AwaitLevel(Player& player, Driver& driver, int number)
{
    driver.AwaitRound();
    Expect(player, player.TextOf("OverlayUI/_levelNumberLabel") == std::to_string(number),
           fmt::format("level {} is played", number));
}

int Coins(const Player& player)
{
    // `stoi` throws unless the label starts with a number, and it stops at the first character
    // that is not a digit.
    return std::stoi(player.TextOf("PreGameUI/_gameCurrencyLabel"));
}

void Win(Player& player, Driver& driver)
{
    driver.Drive();
    Expect(player, driver.AwaitResult(), "the level is won");
}

void GoOn(Player& player)
{
    player.AwaitShown(Driver::PlayAgain);
    player.Advance(1);
    player.Tap(Driver::PlayAgain);
}

void Retry(Player& player, Driver& driver)
{
    Expect(player, !driver.AwaitResult(), "the run is lost");
    player.Tap(Driver::Retry);
    player.Await([&] { return !player.IsShown(Driver::Retry); }, "the screen has closed");
}
}

PLAY_THROUGH("DodorEvovuv")
{
    Driver driver{player};
    AwaitLevel(player, driver, 1);
    Win(player, driver);
    Shared::WatchRewardedAd(player, Driver::DoublePrize);
    GoOn(player);

    AwaitLevel(player, driver, 2);
    const int coins = Coins(player);
    // This makes 225, a lower bound, so further coins do not fail the check.
    constexpr int wallsAndTwiceThePrize = 5 * 5 + 2 * 100;
    Expect(player, coins >= wallsAndTwiceThePrize, "the walls and twice the prize are paid");
    Expect(player, player.IsShown("PreGameUI/_tutorialGlow"), "the tutorial points at fire power");
    player.Tap(Driver::FirePowerCard);
    player.Advance(1);
    constexpr int firstUpgradesCost = 100;
    // Here the sum is exact: 225 coins would have to become 125.
    Expect(player, Coins(player) == coins - firstUpgradesCost && !player.IsShown("PreGameUI/_tutorialGlow"),
           "fire power is bought");
    driver.RunOffTheEdge();
    Retry(player, driver);

    AwaitLevel(player, driver, 2);
    player.Tap(Driver::FireRateCard);
    Win(player, driver);
    driver.DeclineDoubling();
    GoOn(player);

    AwaitLevel(player, driver, 3);
    driver.Drive(Driver::Greed::ShunsRunners);
    // Checked before the result, to prove that the squad failed at the walls and not on the track.
    Expect(player, Driver::SquadEngine().IsFinalRun(), "the finish line is reached");
    Retry(player, driver);

    AwaitLevel(player, driver, 3);
    player.Tap(Driver::FirePowerCard);
    Win(player, driver);
    driver.DeclineDoubling();
    GoOn(player);
    AwaitLevel(player, driver, 4);
}

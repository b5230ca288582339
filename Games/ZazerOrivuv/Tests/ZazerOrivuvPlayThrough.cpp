/*
 * A simulated player goes through the whole game once: three wins, then a fourth level with
 * crashes, revivals and a new attempt. The steps depend on each other, because the stars of the
 * wins buy the tokens that pay for the first revivals. Only when the tokens are used up does the
 * offer change to an advertisement.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/ZazerOrivuv/Scripts/Scene/IZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

using namespace Corvalenta;
using ZazerOrivuv::Driller;

namespace
{
constexpr const char* PayWithToken = "ExtraLifeUIRoot/_boostTokenGraphics";

void AwaitLevel(Player& player, Driller& driller, int number)
{
    driller.AwaitLevel();
    player.Await([&] { return player.TextOf("LevelProgressBarUI/_currentLevelText") == std::to_string(number); },
                 fmt::format("level {} is played", number), 1);
}

// Returns whether a boost began in that level.
bool WinLevel(Player& player, Driller& driller, int number)
{
    AwaitLevel(player, driller, number);
    bool hadBoost = false;
    // The handler writes to a local variable. The subscription is declared after it, and so is
    // destroyed before it.
    const Subscription boosts = Driller::Level().OnBoostStarted().Subscribe([&] { hadBoost = true; });
    driller.Dig();
    player.Advance(1.5);
    player.Tap(Driller::NextLevel);
    return hadBoost;
}

void AwaitExtraLife(Player& player)
{
    player.Await([] { return Driller::Level().IsBoostActive().Get(); }, "the extra life begins with a boost");
}
}

PLAY_THROUGH("ZazerOrivuv")
{
    Driller driller{player};
    bool hadBoost = false;
    for (int level = 1; level <= 3; ++level)
    {
        hadBoost |= WinLevel(player, driller, level);
    }
    // Nothing can change `hadBoost` any more, so there is no time to wait: this is a plain check
    // with a message.
    player.Await([&] { return hadBoost; }, "a long fall has started a boost", 0);

    AwaitLevel(player, driller, 4);
    // The stars of three levels reach the step that gives tokens.
    Shared::ClaimStarPassRewards(player);
    driller.Dig([] { return Driller::Level().LevelProgress().Get() >= 6; });
    driller.Crash();
    player.AwaitShown(PayWithToken, 1);
    // The number of tokens is not assumed. Each round spends one and crashes again, until the
    // offer no longer shows the token.
    while (player.IsShown(PayWithToken))
    {
        player.Tap(Driller::Revive);
        AwaitExtraLife(player);
        driller.Crash();
    }
    Shared::WatchRewardedAd(player, Driller::Revive);
    AwaitExtraLife(player);

    driller.Crash();
    player.Advance(1);
    player.Tap(Driller::GiveUp);
    player.Advance(1);
    player.Tap(Driller::TryAgain);
    // Giving up does not advance the player: the same level is played again.
    AwaitLevel(player, driller, 4);
}

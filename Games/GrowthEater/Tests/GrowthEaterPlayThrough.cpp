/*
 * Plays the opening levels through the user interface: a win, a deliberate loss, a win after
 * upgrades, then a boost and a new skin before the third level. Taps and checks of the interface
 * go through the player, while eating and fighting are left to the gobbler. Every part starts from
 * the record that the one before it left behind, so the parts can't be reordered.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/MetaPlay.h"

using namespace Corvalenta;
using GrowthEater::Gobbler;

namespace
{
// The result is settled before the call and waiting can't change it, hence the limit of 0.
void Expect(Player& player, bool isSo, const char* what)
{
    player.Await([isSo] { return isSo; }, what, 0);
}

void WearTheFrog(Player& player)
{
    player.Tap("GrowthEaterMenuUiRoot/_skinButton");
    player.Tap("GrowthEaterSkinsUiRoot/frog");
    player.Tap("GrowthEaterUpgradeSkinUiRoot/_upgradeAndUnlockButton");
    player.Tap("GrowthEaterUpgradeSkinUiRoot/_selectButton");
    player.Tap("GrowthEaterUpgradeSkinUiRoot/_closeButton");
    player.Await([&] { return player.IsShown("GrowthEaterSkinsUiRoot/frog/_selectedCheckmark"); }, "the frog is worn");
    player.Tap("GrowthEaterSkinsUiRoot/_backButton");
}
}

PLAY_THROUGH("GrowthEater")
{
    Gobbler gobbler{player};
    gobbler.AwaitMenu(1);
    Expect(player, gobbler.Play(), "level 1 is won");
    player.Tap(Gobbler::Continue);

    gobbler.AwaitMenu(2);
    player.Tap(Gobbler::Start);
    gobbler.Eat(3);
    Expect(player, !gobbler.Fight(), "dawdling loses");
    player.Tap(Gobbler::Continue);

    // A loss doesn't advance the level, so the menu shows 2 again.
    gobbler.AwaitMenu(2);
    for (const char* upgrade : {Gobbler::SizeUpgrade, Gobbler::TimeUpgrade, Gobbler::ExpUpgrade})
    {
        player.Tap(upgrade);
        player.Advance(0.6);
    }
    Expect(player, gobbler.Play(), "level 2 is won with the free upgrades");
    Shared::WatchRewardedAd(player, Gobbler::Multiply);

    gobbler.AwaitMenu(3);
    player.Tap(Gobbler::SizeBoost);
    player.AwaitShown("GrowthEaterLevelUiRoot/SizeAd/_completedIcon");
    WearTheFrog(player);
    player.Tap(Gobbler::Start);
    gobbler.Eat(6);
}

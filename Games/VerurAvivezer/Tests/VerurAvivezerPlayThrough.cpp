#include "Engine/Testing/PlayThrough.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"

namespace Corvalenta::VerurAvivezer
{
PLAY_THROUGH("VerurAvivezer")
{
    const auto expect = [&](bool isTrue, const char* what) { player.Await([&] { return isTrue; }, what, 0); };
    BattlePlayer general(player);
    expect(general.PlayRound(), "the first battle is won");
    general.ReachMenu();
    const VerurAvivezerSaveState record = general.Record();
    expect(record.UnlockedEnemyAgeIndex == 1, "the win has led to the next enemy");
    expect(record.CurrentAgeFoodUpgradeIndex == 1 && record.CurrentAgeHealthUpgradeIndex == 1,
           "the tutorials have led to both upgrades");

    // The wooden toys, left alone, take his castle.
    general.Shop();
    general.StartBattle();
    expect(!general.Fight(false), "a battle without a unit is lost");
    player.AwaitShown("ResultUI/_defeat");
    general.ReachMenu();
    expect(general.Record().TotalBattlesCompletedCount == 2, "the lost battle is counted");
}
}

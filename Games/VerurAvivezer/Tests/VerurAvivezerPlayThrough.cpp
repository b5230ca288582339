/*
 * Plays battles one after another up to the first defeat, and checks the saved record after the
 * first win and again at the end.
 */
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

    // Stronger enemies follow, until one is too strong.
    int battles = 2;
    // The condition plays battle number `battles`, so the lost one is included. If the second
    // battle is lost, the body never runs and the record must say 2.
    for (; general.PlayRound(); ++battles)
    {
        expect(battles < 10, "he meets his match");
    }
    player.AwaitShown("ResultUI/_defeat");
    general.ReachMenu();
    expect(general.Record().TotalBattlesCompletedCount == battles, "the lost battle is counted");
}
}

#include "Benchmarks/GameBenchmark.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Container.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"
#include "Games/VerurAvivezer/Tests/BattlePlayer.h"

namespace Corvalenta::VerurAvivezer
{
// Forty units that outlast the run, most of them shooters, a crate, and a rain of coins.
GAME_BENCHMARK(VerurAvivezer)
{
    Player& player = bench.Start("VerurAvivezer",
                                 {{"veruravivezer.json", R"({ "UnlockedPlayerAgeIndex": 4, "UnlockedEnemyAgeIndex": 4,
        "HasSecondUnit": true, "HasThirdUnit": true, "TotalBattlesCompletedCount": 1 })"}});
    BattlePlayer general(player);
    general.ReachMenu();
    general.StartBattle();

    Container& game = FindInScenes<VerurAvivezerContext>(Search::All)->GetContainer();
    const CurrentBattle& battle = game.Resolve<CurrentBattle>();
    for (int i = 0; i < 40; ++i)
    {
        TroopData unit = *battle.PlayerAge->Units()[i % 4 < 2 ? 1 : i % 3];
        unit.Health *= 1000;
        battle.Lane->SpawnTroop({unit, i % 2 ? Side::Player : Side::Enemy});
        player.Advance(0.1);
    }
    auto& loot = game.Resolve<BattleLootController>();
    loot.SpawnAirDrop();
    player.Advance(3);
    bench.Measure(
        [&]
        {
            for (int coin = 0; coin < 100; ++coin)
            {
                loot.DropCoin(10, {1, 0}, CoinSplashType::BattleField);
                player.Advance(0.07);
            }
        });
}
}

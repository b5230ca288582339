/*
 * Fills a late-age battle with troops, projectiles, coins and a crate and measures it while more
 * coins fall. The order matters: the menu and the battle come first, then forty troops, the crate
 * and three seconds of coins, and the measurement starts only when IsFull confirms the load.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Testing/GameService.h"
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Container.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/Lane/BattleCoinBehaviour.h"
#include "Games/VerurAvivezer/Scripts/Lane/ProjectileBehaviour.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"

namespace Corvalenta::VerurAvivezer
{
namespace
{
template <class T>
auto Count()
{
    return FindAllInScenes<T>(Search::Active).size();
}

bool IsFull()
{
    // Lower bounds for the load, so that a run with too little on the lane fails instead of
    // looking fast.
    return Count<TroopBehaviour>() >= 40 && Count<ProjectileBehaviour>() >= 12 && Count<AirDropBehaviour>() >= 1 &&
           Count<BattleCoinBehaviour>() >= 20 && Count<Application::TweenedIconsUIRoot>() >= 20;
}
}

// Forty units that outlast the run, most of them quick shooters, a crate, and a rain of coins.
GAME_BENCHMARK(VerurAvivezer)
{
    Player& player = bench.Start("VerurAvivezer",
                                 {{"veruravivezer.json", R"({ "UnlockedPlayerAgeIndex": 4, "UnlockedEnemyAgeIndex": 4,
        "HasSecondUnit": true, "HasThirdUnit": true, "TotalBattlesCompletedCount": 1 })"}});
    BattlePlayer general(player);
    general.ReachMenu();
    general.StartBattle();

    const CurrentBattle& battle = Application::GameService<CurrentBattle>();
    constexpr int shooter = 1;
    for (int i = 0; i < 40; ++i)
    {
        // A copy, so that the changes below leave the age's own unit alone. The indices begin 1,
        // 1, 2, 0, 1, 1, and the sides alternate, starting with the enemy.
        TroopData unit = *battle.PlayerAge->Units()[i % 4 < 2 ? shooter : i % 3];
        unit.Health *= 1000;
        unit.AttackWindUpTime /= 3;
        unit.AttackCooldown /= 3;
        battle.Lane->SpawnTroop({unit, i % 2 ? Side::Player : Side::Enemy});
        player.Advance(0.1);
    }
    auto& loot = Application::GameService<BattleLootController>();
    loot.SpawnAirDrop();
    const auto rain = [&](int coins)
    {
        for (int coin = 0; coin < coins; ++coin)
        {
            loot.DropCoin(10, {1, 0}, CoinSplashType::BattleField);
            player.Advance(1 / 30.0);
        }
    };
    rain(90);
    player.Await(IsFull, "the scene is full", 1);
    // 150 coins at 30 per second make five seconds, in which new coins take the place of those
    // that vanish.
    bench.Measure([&] { rain(150); });
}
}

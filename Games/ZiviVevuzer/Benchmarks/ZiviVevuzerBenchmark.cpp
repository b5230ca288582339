/*
 * Sets up the heaviest scene of the town before it starts to measure. The villagers must all be
 * there before the generators are staffed, because TryAddVillager does nothing when nobody is
 * idle.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Scene/Scene.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Testing/Mayor.h"
#include "Games/ZiviVevuzer/Testing/Towns.h"

using namespace Corvalenta;
using namespace Corvalenta::ZiviVevuzer;

// Measures the game with the whole town in view and every generator at work, while the last land is watered.
GAME_BENCHMARK(ZiviVevuzer)
{
    Player& player = bench.Start("ZiviVevuzer", {{RecordFile, FullestTown()}});
    Mayor{player}.AwaitTown();
    ZiviVevuzerEngine& town = Mayor::Town();
    player.Await([&] { return town.Villagers().Count() == town.Villagers().GetVillagerCapacity(); },
                 "all villagers are there", 20);
    FindInScenes<CameraDrag>(Search::Active)->SetDistance(22); // the farthest
    for (const ZiviVevuzerBlock* generator : town.GetGeneratorBuildingsWithVillagers())
    {
        generator->Production()->TryAddVillager();
    }
    // The upgrade starts the hall's timer, and skipping it lets the last land open. Both come
    // right before the measurement, so that the opening falls inside it.
    ZiviVevuzerBlock& hall = Mayor::First("Town Hall");
    town.UpgradeBuilding(hall);
    hall.SkipTimer();
    bench.Measure([&] { player.Await([] { return Mayor::OpenSpaces() == Mayor::WholeLand; }, "all land is open"); });
}

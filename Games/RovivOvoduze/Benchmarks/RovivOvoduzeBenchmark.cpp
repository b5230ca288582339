#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "Games/RovivOvoduze/Testing/LateRestaurant.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"

using namespace Corvalenta;

// All tables are eating while the line of guests and the drive-thru lane fill up. Then the player collects 20,000 in
// money.
GAME_BENCHMARK(RovivOvoduze)
{
    Player& player = bench.Start("RovivOvoduze", RovivOvoduze::FilesWith(RovivOvoduze::RushHour()));
    RovivOvoduze::Restaurateur owner{player};
    owner.Rest(30);
    bench.Measure(
        [&]
        {
            player.FindWayTo(RovivOvoduze::Place("Cashier Counter/_unlockedContent/Cash").Position());
            player.Stand(4);
        });
}

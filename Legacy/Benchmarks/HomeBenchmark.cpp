#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/Resources.h"

namespace Corvalenta::Legacy
{
// 216 open cells with 40 items, of which 4 are full stands, and one more that is dragged over them.
GAME_BENCHMARK(OldHome)
{
    Player& player = bench.Start("Scenes/Home Legacy");
    player.Advance(0.5);
    Home::GridManager& plot = *Home::GridManager::Instance();
    for (const char* area : {"A", "B", "C", "D"})
    {
        plot.UnlockSegment(area);
    }
    player.Advance(2);
    for (const Ref<Home::Cell>& cell : plot.Cells())
    {
        plot.ClearItem(*cell);
    }
    // The items stand in rows of six, and each has room for two by two cells.
    for (int i = 0; i < 40; ++i)
    {
        const char* kind = i < 4 ? "Item Apple Stand" : i % 2 == 0 ? "Item Flower Bed" : "Item Blossom Tree";
        const Home::Item& item = plot.CreateItem(plot.FindItem(kind), *plot.GetCell({i % 6 * 2, 3 + i / 6 * 2, 0}));
        if (item.Storage)
        {
            item.Storage->SetResourceCount(27); // as many as a stand holds
            item.Storage->AddResources();
        }
    }
    player.Tap("Hud/_toggleButton");
    player.Advance(1);
    bench.Measure([&] { player.Drag("Bar/Button Item Sprinkler", Vector3(5, 0, 8), 6); });
}
}

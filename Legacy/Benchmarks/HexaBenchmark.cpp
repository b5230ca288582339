/*
 * Grows the map to its full size, fills it with trees and monsters up to fixed numbers, and then
 * measures six seconds of play. The setup lies outside the measurement.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Hexa/Harvestable.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
// 60 tiles with their offers, and at least 40 things to harvest and 8 creatures.
GAME_BENCHMARK(Hexa)
{
    Player& player = bench.Start("Hexa");
    auto& grid = *Hexa::GridManager::Instance();
    const auto isLand = [](const Ref<Hexa::Cell>& cell) { return static_cast<bool>(cell->Land); };
    // The land is counted once and then tallied by hand, one tile for each cell filled.
    for (auto tiles = std::ranges::count_if(grid.Cells(), isLand); tiles < 60; ++tiles)
    {
        // Asked for anew in each round, because filling a cell changes the shore.
        const Hexa::Cell& shore = *grid.CellsWithFillableNeighbor().front();
        shore.GetCellUI()->Remove();
        grid.EndOffer(shore);
        grid.FillCell(shore);
    }
    const auto tree = Assets::Current().Load<Node>("Hexa/Tree");
    const auto monster = Assets::Current().Load<Node>("Hexa/Monster");
    player.Advance(4.5); // until the ways on the new land have been built
    const auto fillUp = [](const Asset<Node>& kind, std::size_t count, std::size_t wanted)
    {
        for (; count < wanted; ++count)
        {
            // Steps of 47 degrees spread the things around a circle of radius 7 without repeating
            // a direction soon: number 1 stands at 47 degrees, number 8 at 376, which is 16.
            const Vector3 placeOnCircle = DirectionOfYaw(47.0f * count) * 7.0f;
            Template<Node>(kind).Instantiate(nullptr, {placeOnCircle});
        }
    };
    fillUp(tree, FindAllInScenes<Hexa::Harvestable>(Search::Active).size(), 40);
    fillUp(monster, FindAllInScenes<NPC>(Search::Active).size(), 8);
    bench.Measure([&] { player.Advance(6); });
}
}

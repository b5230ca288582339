/*
 * Measures how long the navigation surface takes to rebuild after a single house in a town has
 * appeared or vanished. The town and its 35 walking villagers are set up once, and each iteration
 * switches the next house and rebuilds.
 */
#include "Engine/Engine.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
namespace
{
Node& AddBox(Node& ground, Vector3 center, Vector3 size)
{
    Node& box = Node::Create("Box", &ground);
    box.SetPosition(center);
    box.Add<BoxCollider>().SetShape({.Size = size});
    return box;
}

// A town of 100 x 100 with up to 200 houses. When one comes or goes, 35 villagers plan their ways across the town anew.
void RebuildTownAfterOneHouse(benchmark::State& state)
{
    Engine engine;
    Node& ground = Node::Create("Ground");
    AddBox(ground, {0, -0.5f, 0}, {100, 1, 100});
    for (int i = 0; i < 200; ++i)
    {
        // Rows of 15 houses, 6 apart. A height of 2 around y = 1 puts them on the ground, whose
        // top is at y = 0.
        AddBox(ground, {i % 15 * 6 - 42, 1, i / 15 * 6 - 40}, {2, 2, 2});
    }
    auto& surface = ground.Add<NavigationSurface>();
    for (int i = 0; i < 35; ++i)
    {
        Node& villager = Node::Create("Villager");
        villager.SetPosition({i * 2 - 35, 0, -45});
        // The goal mirrors the start, so the first villager goes from (-35, -45) to (35, 45).
        villager.Add<NavigationAgent>().SetDestination({35 - i * 2, 0, 45});
    }
    int number = 0;
    for (auto _ : state)
    {
        // Child 0 is the floor, so the houses are children 1 to 200. The first 200 iterations
        // switch them off, the next 200 on again.
        Node& house = ground.Child(1 + number++ % 200);
        house.SetActive(!house.IsActive());
        surface.Rebuild();
    }
}
BENCHMARK(RebuildTownAfterOneHouse)->Unit(benchmark::kMillisecond);
}
}

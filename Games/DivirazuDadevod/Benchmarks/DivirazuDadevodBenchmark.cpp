#include "Benchmarks/GameBenchmark.h"
#include "Engine/Time/Clock.h"
#include "Games/DivirazuDadevod/Testing/Staging.h"

#include <cmath>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr int MostMonsters = 350; // the same number as in the scene

// The place of one of many things that are spread evenly over the ground around the character, from the inside out.
Vector3 Around(int index, float innerRadius, float roomForEach)
{
    constexpr float goldenAngle = 137.5f; // keeps each thing away from those before it
    const float radius = std::sqrt(innerRadius * innerRadius + static_cast<float>(index) * roomForEach / 3.14f);
    return WithY(Survivor::Place(), 0) + DirectionOfYaw(static_cast<float>(index) * goldenAngle) * radius;
}
}

// Measures the fullest battle: as many living monsters as possible around the character, 60 dead ones, 200 crystals,
// six shots every 0.14 seconds, and the moving truck.
GAME_BENCHMARK(DivirazuDadevod)
{
    Player& player = bench.Start("DivirazuDadevod");
    Survivor survivor{player};
    survivor.AwaitStart();
    // The truck drives in circles around this place, where nothing is in its way.
    const Vector3 middle{-2, 0, -6};
    PlaceTruck(middle + Vector3{-4, 0, 0});
    survivor.GetIn();
    GiveUpgrade("Fire Rate", 5);
    GiveUpgrade("Shotgun", 4);

    SurvivorEngine& run = Survivor::Run();
    for (const Ref<SurvivorEnemy>& enemy : std::vector(run.Enemies()))
    {
        enemy->GetRunOver({});
    }
    for (int i = 0; i < 60; ++i)
    {
        PlaceMonster("Walker", Around(i, 3, 4)).GetRunOver({});
    }
    for (int i = 0; i < 200; ++i)
    {
        run.CreatePickup(Around(i, 2, 1.5f)).ReadyForPickup();
    }
    int placed = 0;
    const auto fillUp = [&]
    {
        constexpr const char* kinds[] = {"Walker", "Runner", "Walker", "Brute", "Walker", "Runner"};
        for (; run.Enemies().size() < MostMonsters; ++placed)
        {
            PlaceMonster(kinds[placed % 6],
                         placed < MostMonsters ? Around(placed, 4, 1.1f) : Around(placed % 100, 13, 1));
        }
    };
    fillUp();
    player.Advance(1.5);

    const Clock& clock = player.GetEngine().GetClock();
    const double end = clock.Now() + 6;
    const auto isOver = [&]
    {
        fillUp();
        return clock.Now() >= end;
    };
    bench.Measure([&] { survivor.Drive(Survivor::ForwardPedal, isOver, 10, [&] { return middle; }); });
}
}

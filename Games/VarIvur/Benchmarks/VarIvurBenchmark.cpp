/*
 * Measures ten seconds of the pet game with a crowded meadow. `SixteenAnimals` writes the animals
 * as JSON, which replaces the template "VarIvur/Animals" at the start. The holes are dug and the
 * fights begun before the measurement, so neither loading nor setting up is part of it.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"
#include "Games/VarIvur/Testing/Meadow.h"

#include <fmt/format.h>
#include <string>

using namespace Corvalenta;
using namespace Corvalenta::VarIvur;

namespace
{
// All in sight: four pairs whose fights do not end, and eight more friends round the player.
std::string SixteenAnimals()
{
    const char* const friends[] = {"Dog", "Cat", "Rabbit", "Piglet"};
    const char* const wild[] = {"Slime", "Fox", "Boar", "Bear"};
    std::string animals;
    const auto add = [&animals](const char* kind, float x, float z, bool isFighter)
    {
        // Doubled braces are literal ones for `fmt`. Fighters neither follow nor wander, which
        // keeps the pairs together, and 500 health outlasts the benchmark.
        animals += fmt::format(R"({}{{ "base": "VarIvur/{}", "position": [{}, 0, {}], "Entity": {{ "health": 500 }},
                                      "PetBehavior": {{ {} }} }})",
                               animals.empty() ? "" : ",", kind, x, z,
                               isFighter ? R"("followPlayer": false, "wanderRadius": 0)" : "");
    };
    constexpr bool fights = true;
    for (int i = 0; i < 4; ++i)
    {
        // The pairs form a square: i = 2 puts the friend at (-4, -3) and its opponent at (-2.7,
        // -2.5).
        const float x = i % 2 == 0 ? -4 : 0.5f;
        const float z = i < 2 ? -7 : -3;
        add(friends[i], x, z, fights);
        add(wild[i], x + 1.3f, z + 0.5f, fights);
        add(friends[i], static_cast<float>(i) - 1.5f, -13, !fights);
        add(friends[i], static_cast<float>(i) - 1.5f, -15, !fights);
    }
    return R"({ "key": "VarIvur/Animals", "template": { "children": [ )" + animals + " ] } }";
}
}

// With the meadow's 80 plants, and 30 holes.
GAME_BENCHMARK(VarIvur)
{
    Player& player = bench.Start("VarIvur", {}, SixteenAnimals());
    player.AwaitShown(ExitButton, 20);
    player.Tap(ExitButton);
    for (int i = 0; i < static_cast<int>(PetEngine::MostHoles); ++i)
    {
        // Rows of six: hole 0 is at (-3, 0, -16) and hole 29 at (2, 0, -12).
        GetPetEngine().AddHole({Vector3(i % 6 - 3, 0, i / 6 - 16)});
    }
    // One of the eight fighters may be thrown out of its fight.
    player.Await([] { return FindAllInScenes<HealthBar>(Search::Active).size() >= 7; }, "they fight");
    player.Advance(2);
    bench.Measure([&] { player.Advance(10); });
}

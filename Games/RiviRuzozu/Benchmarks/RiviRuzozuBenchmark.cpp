#include "Benchmarks/GameBenchmark.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"

namespace
{
// The fullest battle: a raft of 25 pieces with 6 cannons and 10 people, between enemies of 9, 13 and 21 pieces with 13
// cannons, among 80 floating things.
constexpr const char* FullestBattle = R"([
  { "key": "RiviRuzozu/Presets/Player", "RiviRuzozu::RaftPreset": { "Size": 25, "CannonIndexes": [1, 2, 3, 4, 5, 6],
    "CharacterIndexes": [0, 7, 8, 9, 10, 11, 12, 13, 14, 15] } },
  { "key": "RiviRuzozu/Level1", "template": { "base": "RiviRuzozu/Seas/Base",
    "RiviRuzozu::LevelBehaviour": { "LevelArea": { "min": [-30, 0], "size": [60, 60] }, "CharacterDeliveryGoal": 20 },
    "override": { "Start": { "position": [0, 0, 22] } },
    "children": [
      { "base": "RiviRuzozu/Enemies/Brig", "position": [-6, 0, 27] },
      { "base": "RiviRuzozu/Enemies/Frigate", "position": [6.5, 0, 27] },
      { "base": "RiviRuzozu/Enemies/Galleon", "position": [0, 0, 29.5] },
      { "base": "RiviRuzozu/WoodArea", "position": [-4, 0, 36], "RiviRuzozu::ResourceSpawnerArea": { "initialSpawnAmount": 31 } },
      { "base": "RiviRuzozu/MetalArea", "position": [4, 0, 36], "RiviRuzozu::ResourceSpawnerArea": { "initialSpawnAmount": 30 } } ] } } ])";
}

GAME_BENCHMARK(RiviRuzozu)
{
    Corvalenta::Player& player = bench.Start("RiviRuzozu", {}, FullestBattle);
    Corvalenta::RiviRuzozu::Skipper{player}.AwaitLevel();
    bench.Measure(
        [&]
        {
            player.Steer(0.1f, 0.1f); // so slowly that the raft stays in the battle
            player.Advance(6);
        });
}

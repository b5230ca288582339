#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"

#include <string>
#include <vector>

// Sets up situations that would take long to reach by playing, for the tests and the benchmark.
namespace Corvalenta::DodorEvovuv
{
class RunnerCharacter;

// A track with some things on it, and behind it the finish line and the final run.
struct StagedLevel
{
    std::vector<std::string> Things{}; // made by `Thing`
    int Length = 200;                  // of the track; by default, tests end before the finish line
    int BlockHealth = 3;               // of each crate, barrel or enemy
    int WallsHealth = 5;               // of all walls of the final run together
};

// The JSON of a node for `StagedLevel`, based on a template of the game such as "Blocks/Crate". `members` are further
// JSON members of that node, such as R"("scale": [2, 1, 1])".
std::string Thing(std::string_view key, float x, float z, std::string_view members = {});
// The JSON of assets for the game, in which every level is this one.
std::string OnlyLevel(const StagedLevel& level = {});
// The player's files, with a saved record of the game whose data has these JSON members, such as R"("LevelIndex": 3)".
PlayersFiles RecordWith(std::string_view members);

// Puts a runner in front of the running squad, at this x, and plays on until he has joined. He then gets this power.
RunnerCharacter& Recruit(Player& player, float x, int power = 1);
}

#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"

#include <string>
#include <vector>

// Sets up situations that would take long to reach by playing, for the tests and the benchmark.
namespace Corvalenta::DodorEvovuv
{
class RunnerCharacter;

// The JSON of a node for `OnlyLevel`, based on a template of the game such as "Blocks/Crate". `members` are further
// JSON members of that node.
std::string Thing(std::string_view key, float x, float z, std::string_view members = {});
// Assets in which every level has one segment with these things, followed by the end.
std::string OnlyLevel(const std::vector<std::string>& things, int length = 200, int health = 3, int walls = 5);
// A saved record of the game with these JSON members in its data.
PlayersFiles RecordWith(std::string_view members);

// Puts a runner in front of the running squad, at this x, and plays on until he has joined. He then gets this power.
RunnerCharacter& Recruit(Player& player, float x, int power = 1);
}

#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"

#include <string>
#include <vector>

// Sets up situations that would take long to play: for the tests and the benchmark.
namespace Corvalenta::DodorEvovuv
{
class RunnerCharacter;

// A template of the game, such as "Blocks/Crate", as a node of `OnlyLevel`. `members` are further ones of that node.
std::string Thing(std::string_view key, float x, float z, std::string_view members = {});
// Assets in which every level is one segment with these things, and then the end.
std::string OnlyLevel(const std::vector<std::string>& things, int length = 200, int health = 3, int walls = 5);
// The game's record, with these members in its data.
PlayersFiles RecordWith(std::string_view members);

// Puts a runner in the running squad's way, at that x, and plays on until he has joined with that power.
RunnerCharacter& Recruit(Player& player, float x, int power = 1);
}

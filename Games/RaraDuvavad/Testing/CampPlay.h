#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::RaraDuvavad
{
// What a player does in the camp and in the town, for play-throughs, tests and benchmarks. Nothing here needs the test
// framework.

// Must be called first in a script. From then on the player deals with the shell's popups, and taps any booster that is
// highlighted.
void BeginToPlay(Player& player);
// Waits until the player can walk.
void AwaitLevel(Player& player);
// Chops, sells and upgrades until the road out is open, then leaves by it.
void PlayLevel(Player& player);
void Sell(Player& player);
// Taps as long as there is wood. Returns when the player can tap continue.
void BuildHouses(Player& player);
void LeaveTown(Player& player, bool doublesReward = false);
// Plays a level, visits the town, and waits until the next level can be played.
void PlayCampLevel(Player& player);

// Walks to "_sellZone", "_upgradeZone" or "_nextLevelZone", around what stands in the way.
void WalkToZone(Player& player, const char* zone);
int CarriedLogs();
// Where a finger touches an empty cell of the town: the middle of its floor.
Vector3 FloorOf(Vector3Int cell);
}

#pragma once

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::RaraDuvavad
{
// What a person does in the camp and in the town. Nothing here needs the test framework.

// The first line of a script: from then on he deals with the shell's popups, and taps a booster that is pointed out.
void BeginToPlay(Player& player);
// Until the joystick obeys.
void AwaitLevel(Player& player);
// Chops, sells and upgrades until the road is open, and leaves by it.
void PlayLevel(Player& player);
void Sell(Player& player);
// Taps as long as there is wood; done when continue can be pressed.
void BuildHouses(Player& player);
void LeaveTown(Player& player, bool doublesReward = false);
// The level, the town, and on until the next level can be played.
void PlayCampLevel(Player& player);

// Into "_sellZone", "_upgradeZone" or "_nextLevelZone", by way of the clearing.
void WalkToZone(Player& player, const char* zone);
int CarriedLogs();
}

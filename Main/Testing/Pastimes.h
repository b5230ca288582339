#pragma once

#include <string_view>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::Main
{
// Plays the game that has just been started, well and without advertisements or boosts. It ends only by what is thrown.
// In a game that has nothing to give for playing he merely stays. Driftwood Isle, Tiny Harbour and Game House must be
// past their tutorials.
void KeepPlaying(std::string_view game, Player& player);
}

#pragma once

#include "Shared/Testing/Pastime.h"

#include <string_view>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::Main
{
// Plays the game that has just been started, well and without advertisements or boosts. It ends only by what is thrown.
// In a game without a `Shared::Pastime` he merely stays. Driftwood Isle and Game House must be past their tutorials.
void KeepPlaying(std::string_view game, Player& player);

// The same for a script that does something between the rounds: begins, and returns what he does again and again.
using Shared::Round;
Round BeginPastime(std::string_view game, Player& player);
}

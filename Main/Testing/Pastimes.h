#pragma once

#include "Shared/Testing/Pastime.h"

#include <string_view>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::Main
{
// Plays the game that has just been started, skilfully and without advertisements or boosts, until an exception ends
// it. If the game has no `Shared::Pastime`, the player only waits. The tutorials of Driftwood Isle and Game House must
// have been completed before.
void KeepPlaying(std::string_view game, Player& player);

// For a caller that does something between the rounds: begins the game's pastime, and returns the function that plays
// one round.
using Shared::Round;
Round BeginPastime(std::string_view game, Player& player);
}

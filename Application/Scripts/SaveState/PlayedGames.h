#pragma once

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// Whether the player knows the running game already: what nobody has asked for would cover its first hints. True
// without a game.
bool HasPlayedCurrentGame(const ApplicationSaveState& state);
}

#pragma once

#include <optional>

namespace Corvalenta::Application
{
class GameId;
class IGameInfoProvider;

// The game that was named on the command line, as in `./play Home`. It starts at once, and the player is not asked for
// consent first.
std::optional<GameId> FindRequestedGame(const IGameInfoProvider& gameInfoProvider);
}

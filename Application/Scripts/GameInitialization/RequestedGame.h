#pragma once

#include <optional>

namespace Corvalenta::Application
{
class GameId;
class IGameInfoProvider;

// The game that the program was asked to begin with, as by `./play SlideRace`. It begins without further questions.
std::optional<GameId> FindRequestedGame(const IGameInfoProvider& gameInfoProvider);
}

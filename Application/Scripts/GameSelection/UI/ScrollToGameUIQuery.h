#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::Application
{
// Asks the list of games, or the page of a game, to turn to this game:
// `co_await _ui.SendQuery(ScrollToGameUIQuery{game}, ct)`.
struct ScrollToGameUIQuery
{
    GameId Game;
};
}

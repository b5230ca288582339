#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::Application
{
// Asks the open page of a game to turn to this one: `co_await _ui.SendQuery(ScrollToGameUIQuery{game}, ct)`.
struct ScrollToGameUIQuery
{
    GameId Game;
};
}

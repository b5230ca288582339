#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Factory.h"

namespace Corvalenta::Application
{
class GameContext;

// Makes a new copy of a game's template. The caller destroys the copy's node after the run.
using GameFactories = FactoriesById<GameId, GameContext&()>;
}

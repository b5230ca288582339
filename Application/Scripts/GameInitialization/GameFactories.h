#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Factory.h"

namespace Corvalenta::Application
{
class GameContext;

// Each call makes a game anew. Who asked for it destroys its node.
using GameFactories = FactoriesById<GameId, GameContext&()>;
}

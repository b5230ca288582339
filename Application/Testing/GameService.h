#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/RequireInScenes.h"

namespace Corvalenta::Application
{
// Any service of the game that is being played. It ends when that game is left.
template <class T>
T& GameService()
{
    return RequireInScenes<GameContext>().GetContainer().Resolve<T>();
}
}

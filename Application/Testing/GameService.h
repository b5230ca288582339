#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/RequireInScenes.h"

namespace Corvalenta::Application
{
// Any service of the game that is running. The service is destroyed when that game ends.
template <class T>
T& GameService()
{
    return RequireInScenes<GameContext>().GetContainer().Resolve<T>();
}
}

#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta
{
// Raised for each scene that is unloaded, or still there when the engine ends, while all its nodes are alive: the last
// moment at which it can be saved.
const Event<Scene>& SceneEnding();
}

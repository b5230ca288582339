#pragma once

#include "Application/Scripts/Startup/ApplicationInstaller.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Application
{
// Those of the running application, once it has come as far as its first game or screen.
inline Container& ApplicationServices()
{
    return Ref<ApplicationInstaller>(FindInSceneRoots<ApplicationInstaller>(Search::All))->GetContainer();
}
}

#pragma once

#include "Application/Scripts/Startup/ApplicationInstaller.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Application
{
// The services of the running application. They exist once the first game or screen is open.
inline Container& ApplicationServices()
{
    return Ref<ApplicationInstaller>(FindInSceneRoots<ApplicationInstaller>(Search::All))->GetContainer();
}
}

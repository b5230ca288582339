/*
 * Binds the loading screen controller together with the interface through which other code can
 * request the cover.
 */
#include "Application/Scripts/LoadingScreen/LoadingScreenInstaller.h"

#include "Application/Scripts/LoadingScreen/LoadingScreenController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void LoadingScreenInstaller::InstallBindings(Container& container) const
{
    container.Bind<LoadingScreenController, ILoadingScreenController>();
}
}

/*
 * Makes the empty `ConfigLoaderController` available in the container, both as itself and through
 * its interface.
 */
#include "Application/Scripts/ConfigLoader/ConfigLoaderInstaller.h"

#include "Application/Scripts/ConfigLoader/ConfigLoaderController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ConfigLoaderInstaller::InstallBindings(Container& container) const
{
    container.Bind<ConfigLoaderController, IConfigLoaderController>();
}
}

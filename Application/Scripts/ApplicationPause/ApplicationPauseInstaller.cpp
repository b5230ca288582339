/*
 * Binds the focus service to its interface, which is all that other services need to know.
 */
#include "Application/Scripts/ApplicationPause/ApplicationPauseInstaller.h"

#include "Application/Scripts/ApplicationPause/ApplicationPauseController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ApplicationPauseInstaller::InstallBindings(Container& container) const
{
    container.Bind<ApplicationPauseController, IApplicationPauseController>();
}
}

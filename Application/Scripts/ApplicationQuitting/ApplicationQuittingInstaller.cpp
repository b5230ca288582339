/*
 * Binds the service that minimizes the program to its interface, through which other services
 * reach it.
 */
#include "Application/Scripts/ApplicationQuitting/ApplicationQuittingInstaller.h"

#include "Application/Scripts/ApplicationQuitting/ApplicationQuittingController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ApplicationQuittingInstaller::InstallBindings(Container& container) const
{
    container.Bind<ApplicationQuittingController, IApplicationQuittingController>();
}
}

/*
 * Binds the analytics sender to its interface, so that other services can depend on the interface
 * alone.
 */
#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsInstaller.h"

#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ApplicationAnalyticsInstaller::InstallBindings(Container& container) const
{
    container.Bind<ApplicationAnalyticsController, IApplicationAnalyticsController>();
}
}

/*
 * Binds the funnel's controller to the interface through which the rest of the application reports
 * steps.
 */
#include "Application/Scripts/UserFunnel/UserFunnelInstaller.h"

#include "Application/Scripts/UserFunnel/UserFunnelAnalyticsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void UserFunnelInstaller::InstallBindings(Container& container) const
{
    container.Bind<UserFunnelAnalyticsController, IUserFunnelAnalyticsController>();
}
}

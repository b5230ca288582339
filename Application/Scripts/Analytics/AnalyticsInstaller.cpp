/*
 * Binds `AnalyticsController` to `IAnalyticsController`, so that features that report events need
 * to know the interface only.
 */
#include "Application/Scripts/Analytics/AnalyticsInstaller.h"

#include "Application/Scripts/Analytics/AnalyticsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AnalyticsInstaller::InstallBindings(Container& container) const
{
    container.Bind<AnalyticsController, IAnalyticsController>();
}
}

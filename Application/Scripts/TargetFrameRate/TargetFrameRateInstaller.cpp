/*
 * Binds the frame rate services to the interfaces through which others ask for them.
 * `TargetFrameRateController` takes the analytics interface bound here and also an
 * `ITimeController`, which `TimeInstaller` binds.
 */
#include "Application/Scripts/TargetFrameRate/TargetFrameRateInstaller.h"

#include "Application/Scripts/TargetFrameRate/HighFrameRateScrolling.h"
#include "Application/Scripts/TargetFrameRate/TargetFrameRateAnalyticsController.h"
#include "Application/Scripts/TargetFrameRate/TargetFrameRateController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void TargetFrameRateInstaller::InstallBindings(Container& container) const
{
    container.Bind<TargetFrameRateController, ITargetFrameRateController>();
    container.Bind<TargetFrameRateAnalyticsController, ITargetFrameRateAnalyticsController>();
    // Bound without an interface, under its own type.
    container.Bind<HighFrameRateScrolling>();
}
}

/*
 * Binds the time service to `ITimeController`, the interface that other services take in their
 * constructors.
 */
#include "Application/Scripts/Time/TimeInstaller.h"

#include "Application/Scripts/Time/TimeController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void TimeInstaller::InstallBindings(Container& container) const
{
    container.Bind<TimeController, ITimeController>();
}
}

#include "Application/Scripts/Time/TimeInstaller.h"

#include "Application/Scripts/Time/TimeController.h"
#include "Engine/Container.h"

namespace Corvalenta::Application
{
void TimeInstaller::InstallBindings(Container& container) const
{
    container.Bind<TimeController, ITimeController>();
}
}

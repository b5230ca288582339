#include "Application/Scripts/OutsideServices/OutsideServicesInstaller.h"

#include "Application/Scripts/OutsideServices/ServiceLog.h"
#include "Engine/Container.h"

namespace Corvalenta::Application
{
void OutsideServicesInstaller::InstallBindings(Container& container) const
{
    container.Bind<ServiceLog>();
}
}

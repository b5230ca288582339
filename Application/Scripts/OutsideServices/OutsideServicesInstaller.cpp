/*
 * Binds `ServiceLog` as itself, since it has no interface to be asked for by.
 */
#include "Application/Scripts/OutsideServices/OutsideServicesInstaller.h"

#include "Application/Scripts/OutsideServices/ServiceLog.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void OutsideServicesInstaller::InstallBindings(Container& container) const
{
    container.Bind<ServiceLog>();
}
}

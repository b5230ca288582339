/*
 * Binds the toast service to `IToastsController`, the interface that its callers use.
 */
#include "Application/Scripts/Toasts/ToastsInstaller.h"

#include "Application/Scripts/Toasts/ToastsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ToastsInstaller::InstallBindings(Container& container) const
{
    container.Bind<ToastsController, IToastsController>();
}
}

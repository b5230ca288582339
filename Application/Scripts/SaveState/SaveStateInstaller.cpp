/*
 * Binds `SaveStateController` together with the two interfaces through which other services can
 * ask for it.
 */
#include "Application/Scripts/SaveState/SaveStateInstaller.h"

#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void SaveStateInstaller::InstallBindings(Container& container) const
{
    container.Bind<SaveStateController, ISaveStateController, ISaveStateProvider>();
}
}

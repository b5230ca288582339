/*
 * Binds `HapticsController` in the container, so that other services can use it through
 * `IHapticsController`.
 */
#include "Application/Scripts/Haptics/HapticsInstaller.h"

#include "Application/Scripts/Haptics/HapticsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void HapticsInstaller::InstallBindings(Container& container) const
{
    container.Bind<HapticsController, IHapticsController>();
}
}

/*
 * Binds the scene loader, whose constructor needs an `ISceneEnginesController` to be bound as
 * well.
 */
#include "Shared/Scripts/Scenes/ScenesInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/Scenes/ScenesController.h"

namespace Corvalenta::Shared
{
void ScenesInstaller::InstallBindings(Container& container) const
{
    container.Bind<ScenesController, IScenesController>();
}
}

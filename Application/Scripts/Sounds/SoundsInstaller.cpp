#include "Application/Scripts/Sounds/SoundsInstaller.h"

#include "Application/Scripts/Sounds/SoundsController.h"
#include "Engine/Container.h"

namespace Corvalenta::Application
{
void SoundsInstaller::InstallBindings(Container& container) const
{
    container.Bind<SoundsController, ISoundsController>();
}
}

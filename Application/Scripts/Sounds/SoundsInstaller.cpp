/*
 * Puts the sound cheats and the sound service into a container, where other services reach the
 * latter through ISoundsController.
 */
#include "Application/Scripts/Sounds/SoundsInstaller.h"

#include "Application/Scripts/Sounds/Cheats/SoundsCheatsInstaller.h"
#include "Application/Scripts/Sounds/SoundsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void SoundsInstaller::InstallBindings(Container& container) const
{
    container.Install<SoundsCheatsInstaller>();
    container.Bind<SoundsController, ISoundsController>();
}
}

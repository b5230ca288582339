/*
 * Binds the pet services to the container: the controller together with its interface, the
 * analytics that it reports to, and the cheats for pets.
 */
#include "Application/Scripts/Pets/PetsInstaller.h"

#include "Application/Scripts/Pets/Cheats/PetsCheatsInstaller.h"
#include "Application/Scripts/Pets/PetsAnalyticsController.h"
#include "Application/Scripts/Pets/PetsController.h"

namespace Corvalenta::Application
{
void PetsInstaller::InstallBindings(Container& container) const
{
    container.Bind<PetsController, IPetsController>();
    container.Bind<PetsAnalyticsController>();
    container.Install<PetsCheatsInstaller>();
}
}

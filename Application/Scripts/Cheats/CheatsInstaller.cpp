#include "Application/Scripts/Cheats/CheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsController.h"
#include "Application/Scripts/Cheats/Console/ConsoleCheatsController.h"

namespace Corvalenta::Application
{
void CheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<CheatsController, ICheatsController>();
    container.Bind<ConsoleCheatsController>();
}
}

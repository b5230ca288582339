/*
 * Binds the cheats page's controller in the container, which then supplies its constructor
 * arguments.
 */
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsInstaller.h"

#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsController.h"

namespace Corvalenta::Shared
{
void UniversalMetaCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<UniversalMetaCheatsController>();
}
}

/*
 * Installs the pets cheats through the base shared by cheats installers.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct PetsCheatsInstaller : CheatsInstallerBase<PetsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

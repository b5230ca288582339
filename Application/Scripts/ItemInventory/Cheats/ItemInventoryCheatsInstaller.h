/*
 * Declares the installer for the inventory's cheats; it passes its own type to the base template.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct ItemInventoryCheatsInstaller : CheatsInstallerBase<ItemInventoryCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

/*
 * Declares the installer through which the cheats of Home enter a service container.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Home
{
struct HomeCheatsInstaller : Application::CheatsInstallerBase<HomeCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

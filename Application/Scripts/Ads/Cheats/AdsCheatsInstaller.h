/*
 * Declares the installer that binds the controller of the advertisement cheats page.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct AdsCheatsInstaller : CheatsInstallerBase<AdsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

/*
 * Declares the installer that binds the controller of the blocker's cheats page.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct UIBlockerCheatsInstaller : CheatsInstallerBase<UIBlockerCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

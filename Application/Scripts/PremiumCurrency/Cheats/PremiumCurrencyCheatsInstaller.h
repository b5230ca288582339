/*
 * Declares the installer for the gem cheats, built on the base for cheat installers.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct PremiumCurrencyCheatsInstaller : CheatsInstallerBase<PremiumCurrencyCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

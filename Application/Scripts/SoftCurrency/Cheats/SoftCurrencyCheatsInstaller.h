/*
 * Declares the installer of the developers' tools for coins, which builds on
 * `CheatsInstallerBase`.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct SoftCurrencyCheatsInstaller : CheatsInstallerBase<SoftCurrencyCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

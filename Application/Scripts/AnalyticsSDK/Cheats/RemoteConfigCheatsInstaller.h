/*
 * Declares the installer of the cheats page, which passes itself to its base as the template
 * argument.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct RemoteConfigCheatsInstaller : CheatsInstallerBase<RemoteConfigCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

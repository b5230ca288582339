/*
 * Declares the installer for the rating cheats, which names itself to its base class.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct AppRatingFlowCheatsInstaller : CheatsInstallerBase<AppRatingFlowCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

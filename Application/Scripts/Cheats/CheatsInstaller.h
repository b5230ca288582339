#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct CheatsInstaller : CheatsInstallerBase<CheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

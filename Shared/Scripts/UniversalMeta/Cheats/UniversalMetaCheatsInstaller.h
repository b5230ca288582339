/*
 * Passes itself to its base as template argument, so `InstallCheatBindings` needs no `virtual`.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Shared
{
struct UniversalMetaCheatsInstaller : Application::CheatsInstallerBase<UniversalMetaCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

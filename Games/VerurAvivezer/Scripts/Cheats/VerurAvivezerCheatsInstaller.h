/*
 * Adds this game's cheats to a container; the base receives the struct as its template argument.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::VerurAvivezer
{
struct VerurAvivezerCheatsInstaller : Application::CheatsInstallerBase<VerurAvivezerCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

/*
 * Plugs the road's cheats into the shared cheats installer, which receives this type as its
 * template argument.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct MissionRoadCheatsInstaller : CheatsInstallerBase<MissionRoadCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

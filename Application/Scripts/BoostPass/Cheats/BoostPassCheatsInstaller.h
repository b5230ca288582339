/*
 * Adds the boost pass's page to the cheats through one container binding.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application::BoosPass::Cheats
{
struct BoostPassCheatsInstaller : CheatsInstallerBase<BoostPassCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

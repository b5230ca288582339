/*
 * Passes its own type to the base, which can thus reach the non-virtual InstallCheatBindings.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct AvatarsCheatsInstaller : CheatsInstallerBase<AvatarsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

/*
 * Declares the installer of the developers' page for trying out sounds.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct SoundsCheatsInstaller : CheatsInstallerBase<SoundsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

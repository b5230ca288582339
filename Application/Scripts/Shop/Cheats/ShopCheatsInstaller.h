/*
 * Declares the shop cheats installer, which names itself as its base's template argument.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct ShopCheatsInstaller : CheatsInstallerBase<ShopCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

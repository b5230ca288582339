/*
 * Declares the installer that binds the controller behind the notification cheat page.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"

namespace Corvalenta::Application
{
struct NotificationsCheatsInstaller : CheatsInstallerBase<NotificationsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}

/*
 * Binds the controller of the blocker together with its interface, then installs the bindings of
 * its cheats page.
 */
#include "Application/Scripts/UIBlocker/UIBlockerInstaller.h"

#include "Application/Scripts/UIBlocker/Cheats/UIBlockerCheatsInstaller.h"
#include "Application/Scripts/UIBlocker/UIBlockerController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void UIBlockerInstaller::InstallBindings(Container& container) const
{
    container.Bind<UIBlockerController, IUIBlockerController>();
    container.Install<UIBlockerCheatsInstaller>();
}
}

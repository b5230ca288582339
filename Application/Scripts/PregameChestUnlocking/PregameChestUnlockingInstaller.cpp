/*
 * Binds the controller for pending chests together with its interface, so that its users need not
 * know the class.
 */
#include "Application/Scripts/PregameChestUnlocking/PregameChestUnlockingInstaller.h"

#include "Application/Scripts/PregameChestUnlocking/PregameChestUnlockingController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void PregameChestUnlockingInstaller::InstallBindings(Container& container) const
{
    container.Bind<PregameChestUnlockingController, IPregameChestUnlockingController>();
}
}

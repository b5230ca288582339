/*
 * Binds the chest services: the controller under its interface, the analytics that its constructor
 * takes, and the page for the developers' menu.
 */
#include "Application/Scripts/Chest/ChestInstaller.h"

#include "Application/Scripts/Chest/Cheats/ChestCheats.h"
#include "Application/Scripts/Chest/ChestController.h"
#include "Application/Scripts/Chest/ChestsAnalyticsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ChestInstaller::InstallBindings(Container& container) const
{
    container.Install<ChestCheatsInstaller>();
    container.Bind<ChestController, IChestController>();
    container.Bind<ChestsAnalyticsController>();
}
}

/*
 * Binds the chest reward services. The controller is also bound to its interface, and the two
 * helpers are bound because its constructor takes both of them by reference.
 */
#include "Application/Scripts/ChestRewards/ChestRewardsInstaller.h"

#include "Application/Scripts/ChestRewards/ChestContentRoller.h"
#include "Application/Scripts/ChestRewards/ChestRewardsAnalyticsController.h"
#include "Application/Scripts/ChestRewards/ChestRewardsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ChestRewardsInstaller::InstallBindings(Container& container) const
{
    container.Bind<ChestRewardsController, IChestRewardsController>();
    container.Bind<ChestRewardsAnalyticsController>();
    container.Bind<ChestContentRoller>();
}
}

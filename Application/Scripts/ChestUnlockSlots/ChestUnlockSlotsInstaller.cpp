/*
 * Registers the chest slot services with the container, including the opener, analytics, offer
 * factory and configuration that the controller's constructor takes.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/ChestUnlockSlots/ChestOffer.h"
#include "Application/Scripts/ChestUnlockSlots/ChestOpener.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsAnalyticsController.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ChestUnlockSlotsInstaller::InstallBindings(Container& container) const
{
    container.Bind<ChestUnlockSlotsController, IChestUnlockSlotsController>();
    container.Bind<ChestUnlockSlotsAnalyticsController>();
    container.Bind<ChestOpener>();
    // The argument types have to be those of `ChestUnlockSlotsController::Offers`, because a
    // different list would name a different factory type.
    container.BindFactory<ChestOffer, RewardChest, std::string, ChestSlots&>();
    BindResources<ChestUnlockSlotsConfig>(container, "Application/ChestUnlockSlotsConfig");
}
}

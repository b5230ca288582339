/*
 * Binds what game unlocking needs: the controller behind its interface, the loader of its
 * configurations, the resources for order and triggers, and the factory for reward handlers.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockingInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockConfigLoader.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardHandler.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void GameUnlockingInstaller::InstallBindings(Container& container) const
{
    container.Bind<GameUnlockingController, IGameUnlockingController>();
    container.Bind<GameUnlockConfigLoader>();
    // A missing asset is normal here: most keys describe their configuration themselves, and are not the label of an
    // asset.
    BindResources<GameUnlockOrderConfig>(container, "Application/GameUnlockOrderConfig", MissingResource::IsExpected);
    BindResources<GameUnlockTriggersConfig>(container, "Application/GameUnlockTriggersConfig",
                                            MissingResource::IsExpected);
    // `GameUnlockingController` takes this factory as its `HandlerFactory`, and `GetHandler` uses
    // it to create a handler for a reward that unlocks a game. The template arguments must match
    // that alias.
    container.BindFactory<GameUnlockRewardHandler, const IGameUnlockRewardConfig&>();
}
}

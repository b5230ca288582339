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
    // Most keys describe their configuration and are the label of no asset.
    BindResources<GameUnlockOrderConfig>(container, "Application/GameUnlockOrderConfig", MissingResource::IsExpected);
    BindResources<GameUnlockTriggersConfig>(container, "Application/GameUnlockTriggersConfig",
                                            MissingResource::IsExpected);
    container.BindFactory<GameUnlockRewardHandler, const IGameUnlockRewardConfig&>();
}
}

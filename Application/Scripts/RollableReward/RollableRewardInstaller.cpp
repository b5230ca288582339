/*
 * Binds the controller for rollable rewards and the factory for their handlers. The controller
 * takes that factory, so the two bindings belong together.
 */
#include "Application/Scripts/RollableReward/RollableRewardInstaller.h"

#include "Application/Scripts/RollableReward/RollableRewardController.h"
#include "Application/Scripts/RollableReward/RollableRewardHandler.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void RollableRewardInstaller::InstallBindings(Container& container) const
{
    container.Bind<RollableRewardController, IRollableRewardController>();
    container.BindFactory<RollableRewardHandler, const IRollableRewardConfig&>();
}
}

/*
 * Tells the container how to make the services for rewards and the handlers of the different
 * kinds. A handler is made from a config through its factory, whereas the two controllers are
 * bound to their interfaces.
 */
#include "Application/Scripts/Rewards/RewardsInstaller.h"

#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/CompositeReward.h"
#include "Application/Scripts/Rewards/ItemReward.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/Rewards/RewardsAnalyticsController.h"
#include "Application/Scripts/Rewards/RewardsController.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void RewardsInstaller::InstallBindings(Container& container) const
{
    container.Bind<RewardsController, IRewardsController>();
    container.Bind<RewardsAnalyticsController, IRewardsAnalyticsController>();
    // Bound without an interface; its users take the class itself.
    container.Bind<PossibleRewards>();
    container.BindFactory<CompositeRewardHandler, const ICompositeRewardConfig&>();
    // RewardsController takes no factory for avatars, so its own tests do not cover them.
    container.BindFactory<AvatarRewardHandler, const IAvatarRewardConfig&>();
    container.BindFactory<ItemRewardHandler, const IItemRewardConfig&>();
    container.BindFactory<PetRewardHandler, const IPetRewardConfig&>();
    container.BindFactory<ChestRewardHandler, const IChestRewardConfig&>();
    container.BindFactory<SoftCurrencyRewardHandler, const ISoftCurrencyRewardConfig&>();
}
}

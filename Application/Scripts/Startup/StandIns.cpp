#include "Application/Scripts/Startup/StandIns.h"

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/PregameChestUnlocking/IPregameChestUnlockingController.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Container.h"
#include "Utils/Values/BreadCrumb.h"

// One class for each, so that a feature that arrives only takes its own away.
namespace Corvalenta::Application
{
namespace
{
template <class Interface>
class StandIn : public Service, public Interface
{
protected:
    StandIn()
    {
        constexpr std::string_view name = Corvalenta::Detail::TypeName<Interface>();
        LogInfo("{} is a stand-in.", name.substr(name.rfind(':') + 1));
    }
};

class PregameChestUnlocking final : public StandIn<IPregameChestUnlockingController>
{
    Task<> HandleShowingAllPendingChests(CancellationToken ct) override { return {}; }
};

class DailyLoginRewards final : public StandIn<IDailyLoginRewardsController>
{
    Task<> ShowDailyRewardWindow(CancellationToken ct) override { return {}; }
    Task<> TryShowDailyRewardFlow(CancellationToken ct) override { return {}; }
};

class ChestRewards final : public StandIn<IChestRewardsController>
{
    std::vector<ChestProgressionStep> IncreaseChestProgression(const GameId& gameId, Utils::Permille increase) override
    {
        return {};
    }
    Task<> ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay, std::string source,
                                   CancellationToken ct) override
    {
        return {};
    }
    Task<const IRewardConfig*> OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                               std::vector<std::function<void()>> preclaimActions) override
    {
        co_return nullptr;
    }
    Task<Owned<RewardHandler>> RollChestReward(const IChestConfig& chestConfig, CancellationToken ct) override
    {
        return {};
    }
};
}

void StandInsInstaller::InstallBindings(Container& container) const
{
    container.Bind<PregameChestUnlocking, IPregameChestUnlockingController>();
    container.Bind<DailyLoginRewards, IDailyLoginRewardsController>();
    container.Bind<ChestRewards, IChestRewardsController>();
}
}

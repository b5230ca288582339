#pragma once

#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/RollableReward/IRollableRewardController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class ISaveStateController;
class RollableRewardHandler;

// Never picks an avatar, or something to wear, that the player has.
class RollableRewardController final : public Service,
                                       public IRollableRewardController,
                                       public IInitializable,
                                       public IDisposable,
                                       private IRewardsController::IHandlerProvider
{
public:
    RollableRewardController(ISaveStateController& saveState, IRewardsController& rewards,
                             Factory<RollableRewardHandler, const IRollableRewardConfig&> handlers, Random& random)
        : _saveState(saveState), _rewards(rewards), _handlers(handlers), _random(random)
    {
    }

    void Initialize() override { _registration = _rewards.RegisterRewardHandlerProvider(*this); }
    void Dispose() override { _registration.End(); }

    Task<Owned<RewardHandler>> RollRewardFromChest(const IRollableRewardConfig& config, CancellationToken ct) override;

private:
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;
    Task<bool> IsRewardConfigAPossibleReward(const IRewardConfig& reward, CancellationToken ct);

    ISaveStateController& _saveState;
    IRewardsController& _rewards;
    Factory<RollableRewardHandler, const IRollableRewardConfig&> _handlers;
    Random& _random;
    Utils::Scope _registration;
};
}

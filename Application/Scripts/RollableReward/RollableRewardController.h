/*
 * Declares a service with two uses: a caller can draw a reward directly, or RewardsController can
 * ask it for a handler as one of its providers. In the second case the handler draws when it
 * loads, through the same public method.
 */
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
class PossibleRewards;
class RollableRewardHandler;

// Draws a reward from a list by chance, but never an avatar, a pet or something to wear that the player already owns.
class RollableRewardController final : public Service,
                                       public IRollableRewardController,
                                       public IInitializable,
                                       public IDisposable,
                                       private IRewardsController::IHandlerProvider
{
public:
    RollableRewardController(PossibleRewards& possibleRewards, IRewardsController& rewards,
                             Factory<RollableRewardHandler, const IRollableRewardConfig&> handlers, Random& random)
        : _possibleRewards(possibleRewards), _rewards(rewards), _handlers(handlers), _random(random)
    {
    }

    // Until this has run, RewardsController gets no handler for rollable configs from here.
    void Initialize() override { _registration = _rewards.RegisterRewardHandlerProvider(*this); }
    // Must run before this object goes, since RewardsController keeps a plain pointer to it.
    void Dispose() override { _registration.End(); }

    Task<Owned<RewardHandler>> RollRewardFromChest(const IRollableRewardConfig& config, CancellationToken ct) override;

private:
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

    PossibleRewards& _possibleRewards;
    IRewardsController& _rewards;
    Factory<RollableRewardHandler, const IRollableRewardConfig&> _handlers;
    Random& _random;
    // Its end removes this object from the providers.
    Utils::Scope _registration;
};
}

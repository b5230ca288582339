#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <string>

namespace Corvalenta::Application
{
class IRewardConfig;
class RewardHandler;

// Gives rewards of every kind, and shows them. A configuration must outlive its handler, as those of assets do.
class IRewardsController
{
public:
    // A feature that gives a kind of reward of its own.
    class IHandlerProvider
    {
    public:
        // Returns an empty handler for rewards of any other kind.
        virtual Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) = 0;

    protected:
        ~IHandlerProvider() = default;
    };

    // Returns a handler that is ready to be claimed, or an empty one if there is none for this kind of reward.
    virtual Task<Owned<RewardHandler>> LoadRewardHandler(const IRewardConfig& rewardConfig, CancellationToken ct) = 0;

    // Gives the reward, and returns when it has been shown. `source` is a short text such as "chest". The commands are
    // saved together with the reward.
    virtual Task<> ClaimReward(Owned<RewardHandler> rewardHandler, std::string source,
                               std::vector<SaveStateCommand> claimCommands, CancellationToken ct) = 0;
    virtual Task<> ClaimReward(const IRewardConfig& rewardConfig, std::string source,
                               std::vector<SaveStateCommand> claimCommands, CancellationToken ct) = 0;

    virtual Utils::Scope RegisterRewardHandlerProvider(IHandlerProvider& provider) = 0;

protected:
    ~IRewardsController() = default;
};
}

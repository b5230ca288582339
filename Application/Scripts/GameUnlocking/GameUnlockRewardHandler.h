/*
 * Declares the handler that turns one game-unlock config into an unlocked game or the config's
 * fallback reward. It keeps references to the config and the services, so these must outlive it.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Rewards/RewardHandler.h"

#include <optional>

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameUnlockingController;
class IGameUnlockRewardConfig;
class IRewardsController;
class IUIController;

class GameUnlockRewardHandler final : public RewardHandler
{
public:
    GameUnlockRewardHandler(const IGameUnlockRewardConfig& config, IGameUnlockingController& gameUnlocking,
                            IGameInfoProvider& gameInfoProvider, IUIController& ui, IRewardsController& rewards);

private:
    Task<> LoadReward(CancellationToken ct) override;
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    const IGameUnlockRewardConfig& _config;
    IGameUnlockingController& _gameUnlocking;
    IGameInfoProvider& _gameInfoProvider;
    IUIController& _ui;
    IRewardsController& _rewards;

    /* Filled by LoadReward before it is known whether it will be needed. May be null. */
    Owned<RewardHandler> _fallbackRewardHandler;
    /* Stays empty if the claim went to the fallback, which is how ShowReward tells the two cases
       apart. */
    std::optional<GameId> _unlockedGame;
};
}

#pragma once

#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class ISoftCurrencyController;
}

namespace Corvalenta::Shared
{
class IGameEconomyIncreaseHandle;

// The offer of a level-end screen to pay the level's rewards once more. "Shared/DoubleRewardButton" is its button.
class IExtraRewardsByAdsHandler
{
public:
    virtual ~IExtraRewardsByAdsHandler() = default;

    virtual bool IsReadyToShow() const = 0;
    // True if the advertisement was watched and the rewards were paid. Each call shows one, and pays, anew.
    virtual Task<bool> HandleRewards(std::string placement, CancellationToken ct) = 0;
};

class IMultiplyRewardsByAdController
{
public:
    struct Outcome
    {
        bool IsWatched = false;
        double ExtraMultiplier = 0; // how many times the reward is paid on top
    };

    // Whether an advertisement is loaded now.
    virtual bool IsReadyToShow() const = 0;
    // Pays nothing itself. Not watched, and at once, where none is loaded.
    virtual Task<Outcome> ShowMultiplyRewardsByAd(std::string placement, CancellationToken ct) = 0;
    // One for each end of a level, to be used while the game runs.
    virtual std::shared_ptr<IExtraRewardsByAdsHandler>
    CreateGenericDoubleRewardsHandler(int softCurrencyReward, Application::ISoftCurrencyController& softCurrency,
                                      std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy) = 0;

protected:
    ~IMultiplyRewardsByAdController() = default;
};
}

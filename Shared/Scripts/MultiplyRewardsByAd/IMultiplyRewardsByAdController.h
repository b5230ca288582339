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

// Lets the screen at a level's end pay the level's rewards a second time for an advertisement. The template
// "Shared/DoubleRewardButton" has the button for it.
class IExtraRewardsByAdsHandler
{
public:
    virtual ~IExtraRewardsByAdsHandler() = default;

    virtual bool IsReadyToShow() const = 0;
    // Returns true if the advertisement was watched and the rewards have been paid. Each call shows another
    // advertisement and pays again. `placement` tells analytics where the player was offered the advertisement.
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
    // Only shows the advertisement: the caller pays. If none is loaded, the outcome is "not watched", without any wait.
    virtual Task<Outcome> ShowMultiplyRewardsByAd(std::string placement, CancellationToken ct) = 0;
    // Creates the handler for the end of one level. It must not be used after the game has ended.
    virtual std::shared_ptr<IExtraRewardsByAdsHandler>
    CreateGenericDoubleRewardsHandler(int softCurrencyReward, Application::ISoftCurrencyController& softCurrency,
                                      std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy) = 0;

protected:
    ~IMultiplyRewardsByAdController() = default;
};
}

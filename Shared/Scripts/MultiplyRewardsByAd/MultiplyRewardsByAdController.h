/*
 * Declares a service that creates handlers for extra soft currency rewards and can show an ad for
 * a given placement. It keeps an ads controller and a save state controller by reference, and
 * callers reach it through its interface.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"

namespace Corvalenta::Application
{
class IAdsController;
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class MultiplyRewardsByAdController final : public Service, public IMultiplyRewardsByAdController
{
public:
    /* Both controllers are kept as references, so they must outlive this service. */
    MultiplyRewardsByAdController(Application::IAdsController& ads, Application::ISaveStateController& saveState)
        : _ads(ads), _saveState(saveState)
    {
    }

    bool IsReadyToShow() const override;
    Task<Outcome> ShowMultiplyRewardsByAd(std::string placement, CancellationToken ct) override;
    std::shared_ptr<IExtraRewardsByAdsHandler>
    CreateGenericDoubleRewardsHandler(int softCurrencyReward, Application::ISoftCurrencyController& softCurrency,
                                      std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy) override;

private:
    class ExtraRewardsHandle;

    /* The economy handle and the placement are taken by value, so a suspended task can hold its
       own. `softCurrency` is a reference and must live until the task ends. */
    Task<bool> PayOnceMore(int softCurrencyReward, Application::ISoftCurrencyController& softCurrency,
                           std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy, std::string placement,
                           CancellationToken ct);

    Application::IAdsController& _ads;
    Application::ISaveStateController& _saveState;
};
}

/*
 * Fits boost tokens into the shared handling of rewards that are an amount: the base class
 * provides the show and the flight, and this class supplies the claim, the screen and the input
 * block.
 */
#pragma once

#include "Application/Scripts/Rewards/AmountRewardHandler.h"
#include "Engine/Services/Factory.h"

namespace Corvalenta::Application
{
class IBoostTokensController;
class IBoostTokensRewardConfig;
class IUIBlockerController;

class BoostTokensRewardHandler final : public AmountRewardHandler
{
public:
    using Factory = Corvalenta::Factory<BoostTokensRewardHandler, const IBoostTokensRewardConfig&>;

    BoostTokensRewardHandler(const IBoostTokensRewardConfig& config, IBoostTokensController& boostTokens,
                             IUIBlockerController& uiBlocker, IUIController& ui, ITweenedIconsController& tweenedIcons);

private:
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    /* Refers to the configuration given to the factory, which must outlive the handler. */
    const IBoostTokensRewardConfig& _config;
    IBoostTokensController& _boostTokens;
    IUIBlockerController& _uiBlocker;
};
}

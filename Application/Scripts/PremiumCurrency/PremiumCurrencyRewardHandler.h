#pragma once

#include "Application/Scripts/Rewards/AmountRewardHandler.h"
#include "Engine/Services/Factory.h"

namespace Corvalenta::Application
{
class IPremiumCurrencyController;
class IPremiumCurrencyRewardConfig;
class IRewardsAnalyticsController;
class ISaveStateController;
class IUIBlockerController;

// Gives gems. Those of a bought pack are doubled while `IAPSaveState::HasPurchasedDoublePremiumCurrency` is false.
class PremiumCurrencyRewardHandler final : public AmountRewardHandler
{
public:
    using Factory = Corvalenta::Factory<PremiumCurrencyRewardHandler, const IPremiumCurrencyRewardConfig&>;

    PremiumCurrencyRewardHandler(const IPremiumCurrencyRewardConfig& config, IPremiumCurrencyController& wallet,
                                 IRewardsAnalyticsController& analytics, IUIBlockerController& uiBlocker,
                                 IUIController& ui, ISaveStateController& saveState,
                                 ITweenedIconsController& tweenedIcons);

    bool ShouldBeDoubled() const { return _isDoublingUnused && IsDoublingAllowed; }
    int MultipliedAmount() const;

    // Set this before the claim if the player has bought the gems. Only bought gems can be doubled.
    bool IsDoublingAllowed = false;

private:
    Task<> LoadReward(CancellationToken ct) override;
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    const IPremiumCurrencyRewardConfig& _config;
    IPremiumCurrencyController& _wallet;
    IRewardsAnalyticsController& _analytics;
    IUIBlockerController& _uiBlocker;
    ISaveStateController& _saveState;
    bool _isDoublingUnused = false; // at the time when the reward was loaded
};
}

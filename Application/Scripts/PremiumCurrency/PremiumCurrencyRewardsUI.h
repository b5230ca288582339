/*
 * Passes the doubling flag from the reward handler to the popup, where it decides on the banner
 * and the extra clip.
 */
#pragma once

#include "Application/Scripts/Rewards/AmountRewardUI.h"

namespace Corvalenta::Application
{
class PremiumCurrencyRewardsUIHandle final : public AmountRewardUIHandle
{
public:
    // `amount` is the final number, with any doubling already in it; `isBonus` does not change it.
    PremiumCurrencyRewardsUIHandle(const IAmountRewardConfig& reward, int amount, bool isBonus)
        : AmountRewardUIHandle("Application/PremiumCurrencyRewardsUI", reward, amount), IsBonus(isBonus)
    {
    }

    // Whether the amount has been doubled.
    const bool IsBonus;
};

class PremiumCurrencyRewardsUIRoot final : public AmountRewardUIRoot
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> PlayFirstPurchaseClip(CancellationToken ct);
    // The cast throws `std::bad_cast` if the popup was opened with another kind of handle.
    bool IsBonus() const { return dynamic_cast<const PremiumCurrencyRewardsUIHandle&>(Handle()).IsBonus; }

    Ref<Node> _bonusBanner;
    Asset<AudioClip> _firstPurchaseClip;
};
}

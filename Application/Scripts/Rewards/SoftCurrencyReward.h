/*
 * Declares the reward that gives coins: its config, read from fields or made in code with an
 * amount, and the handler that RewardsController creates for it.
 */
#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISoftCurrencyController;
class IUIController;

// Adds nothing of its own; RewardsController knows the kind by a cast to this type.
class ISoftCurrencyRewardConfig : public IRewardConfig, public IRewardWithAmount
{
};

class SoftCurrencyRewardConfig : public ISoftCurrencyRewardConfig
{
public:
    SoftCurrencyRewardConfig() = default;
    explicit SoftCurrencyRewardConfig(int amount) : _amount(amount) {}

    void Fields(FieldVisitor& visit);

    int Amount() const override { return _amount; }

private:
    int _amount = 0;
};

// The coins are saved at once; counters show them when the screen has closed, so that the player sees them grow.
class SoftCurrencyRewardHandler final : public RewardHandler
{
public:
    SoftCurrencyRewardHandler(const ISoftCurrencyRewardConfig& config, ISoftCurrencyController& wallet,
                              IUIController& ui)
        : _amount(config.Amount()), _wallet(wallet), _ui(ui)
    {
    }

private:
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    // Copied, so the config is not needed after construction.
    int _amount;
    ISoftCurrencyController& _wallet;
    IUIController& _ui;
};
}

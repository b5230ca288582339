/*
 * Describes a pet as a reward and handles it. Loading and the check for a missing pet come from
 * the base class, so this handler only says how a pet is given and presented.
 */
#pragma once

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/Rewards/CollectibleRewardHandler.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"

namespace Corvalenta::Application
{
class IPetsController;
class IRewardsAnalyticsController;
class IUIController;

class IPetRewardConfig : public IRewardConfig
{
public:
    virtual const AssetKey<IPetConfig>& PetConfig() const = 0;
};

class PetRewardConfig : public IPetRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    const AssetKey<IPetConfig>& PetConfig() const override { return _petConfig; }

private:
    AssetKey<IPetConfig> _petConfig;
};

class PetRewardHandler final : public CollectibleRewardHandler<IPetConfig>
{
public:
    /* Copies the key out of `config` and keeps no reference to it, unlike the services, which must
       outlive the handler. */
    PetRewardHandler(const IPetRewardConfig& config, IPetsController& pets, IRewardsAnalyticsController& analytics,
                     IUIController& ui)
        : CollectibleRewardHandler(config.PetConfig()), _pets(pets), _analytics(analytics), _ui(ui)
    {
    }

private:
    void Give(const IPetConfig& pet) override;
    Task<> Present(const IPetConfig& pet, CancellationToken ct) override;

    IPetsController& _pets;
    IRewardsAnalyticsController& _analytics;
    IUIController& _ui;
};
}

#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class IChestConfig;

// A pack of gems.
class IPremiumCurrencyShopProductConfig : public IShopProductConfig
{
public:
    virtual const IRewardConfig& RewardConfig() const = 0;
    // The number of gems that buttons show. 0 if the reward is something else.
    virtual int Amount() const = 0;

protected:
    ~IPremiumCurrencyShopProductConfig() = default;
};

class PremiumCurrencyShopProductConfig : public IPremiumCurrencyShopProductConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& ProductId() const override { return _productId; }
    const IRewardConfig& RewardConfig() const override { return *_rewardConfig; }
    int Amount() const override;

private:
    std::string _productId;
    Asset<IRewardConfig> _rewardConfig;
};

// A chest. None is for sale at present.
class IChestShopProductConfig : public IShopProductConfig
{
public:
    virtual const IChestConfig& ChestConfig() const = 0;

protected:
    ~IChestShopProductConfig() = default;
};

class ChestShopProductConfig : public IChestShopProductConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& ProductId() const override { return _productId; }
    const IChestConfig& ChestConfig() const override;

private:
    std::string _productId;
    Asset<IChestConfig> _chestConfig;
};

// Any reward that a player needs only once. The shop shows it in its premium look, but does not prevent a second
// purchase. None is for sale at present.
class INonConsumableRewardShopProductConfig : public IShopProductConfig
{
public:
    virtual const IRewardConfig& RewardConfig() const = 0;

protected:
    ~INonConsumableRewardShopProductConfig() = default;
};

class NonConsumableRewardShopProductConfig : public INonConsumableRewardShopProductConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& ProductId() const override { return _productId; }
    const IRewardConfig& RewardConfig() const override { return *_rewardConfig; }

private:
    std::string _productId;
    Asset<IRewardConfig> _rewardConfig;
};
}

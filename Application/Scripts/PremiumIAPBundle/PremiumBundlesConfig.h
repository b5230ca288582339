#pragma once

#include "Application/Scripts/Rewards/CompositeReward.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::Application
{
// A product that consists of several rewards.
class IPremiumBundleShopProductConfig : public IShopProductConfig
{
public:
    virtual const IRewardConfig& RewardConfig() const = 0;
    // `PremiumCurrencyAmount` and `BoostTokenAmount` are only shown to the player, who gets all rewards of the bundle.
    // Each is the amount of the first reward of its kind in the bundle, or 0.
    virtual int PremiumCurrencyAmount() const = 0;
    virtual int BoostTokenAmount() const = 0;
    virtual bool IsFirstPurchaseBundle() const = 0;

protected:
    ~IPremiumBundleShopProductConfig() = default;
};

class PremiumBundleShopProductConfig : public IPremiumBundleShopProductConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& ProductId() const override { return _productId; }
    const IRewardConfig& RewardConfig() const override { return *_rewardConfig; }
    int PremiumCurrencyAmount() const override;
    int BoostTokenAmount() const override;
    bool IsFirstPurchaseBundle() const override { return _isFirstPurchaseBundle; }

private:
    std::string _productId;
    Asset<CompositeRewardConfig> _rewardConfig;
    bool _isFirstPurchaseBundle = false;
};

// The bundles that are for sale. Being a no-ads bundle has no effect by itself: the bundle must contain the reward that
// ends advertisements.
class IPremiumBundlesConfig
{
public:
    using Bundle = IPremiumBundleShopProductConfig;

    virtual const Bundle& FirstPurchaseConfig() const = 0;
    virtual const Bundle& FirstNoAdsConfig() const = 0;
    virtual const Bundle& SecondNoAdsConfig() const = 0;

protected:
    ~IPremiumBundlesConfig() = default;
};

// This asset loads only if all three bundles do.
class PremiumBundlesConfig : public IPremiumBundlesConfig
{
public:
    void Fields(FieldVisitor& visit);

    const Bundle& FirstPurchaseConfig() const override { return *_firstPurchaseProduct; }
    const Bundle& FirstNoAdsConfig() const override { return *_firstNoAdsBundle; }
    const Bundle& SecondNoAdsConfig() const override { return *_secondNoAdsBundle; }

private:
    Asset<Bundle> _firstPurchaseProduct;
    Asset<Bundle> _firstNoAdsBundle;
    Asset<Bundle> _secondNoAdsBundle;
};
}

/*
 * Describes the six packs of boost tokens on sale, each as a shop product id paired with a reward.
 * Readers see a pack through `IBoostTokensShopProductConfig`, while the concrete class holds the
 * loaded fields. `BoostTokensConfig` holds its packs by value, so a reference to a pack is valid
 * only as long as the configuration itself.
 */
#pragma once

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::Application
{
// A pack of boost tokens that the shop sells.
class IBoostTokensShopProductConfig : public IShopProductConfig
{
public:
    virtual const IBoostTokensRewardConfig& RewardConfig() const = 0;

protected:
    // Protected and not virtual, so a pack cannot be deleted through this interface.
    ~IBoostTokensShopProductConfig() = default;
};

class BoostTokensShopProductConfig : public IBoostTokensShopProductConfig
{
public:
    virtual ~BoostTokensShopProductConfig() = default;
    void Fields(FieldVisitor& visit);

    const std::string& ProductId() const override { return _productId; }
    // Needs `_rewardConfig` to be set, which `Required` in the field list demands.
    const IBoostTokensRewardConfig& RewardConfig() const override { return *_rewardConfig; }

private:
    std::string _productId;
    Asset<IBoostTokensRewardConfig> _rewardConfig;
};

class BoostTokensConfig
{
public:
    void Fields(FieldVisitor& visit);

    const IBoostTokensShopProductConfig& TinyShopProduct() const { return _tinyShopProduct; }
    const IBoostTokensShopProductConfig& SmallShopProduct() const { return _smallShopProduct; }
    const IBoostTokensShopProductConfig& MediumShopProduct() const { return _mediumShopProduct; }
    const IBoostTokensShopProductConfig& LargeShopProduct() const { return _largeShopProduct; }
    const IBoostTokensShopProductConfig& HugeShopProduct() const { return _hugeShopProduct; }
    const IBoostTokensShopProductConfig& GiganticShopProduct() const { return _giganticShopProduct; }

private:
    BoostTokensShopProductConfig _tinyShopProduct;
    BoostTokensShopProductConfig _smallShopProduct;
    BoostTokensShopProductConfig _mediumShopProduct;
    BoostTokensShopProductConfig _largeShopProduct;
    BoostTokensShopProductConfig _hugeShopProduct;
    BoostTokensShopProductConfig _giganticShopProduct;
};
}

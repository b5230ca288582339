/*
 * Gives the shop its six packs of gems by size. Users see only the interface, while the asset
 * class behind it holds the packs and hands them out as references.
 */
#pragma once

#include "Application/Scripts/Shop/ShopProducts.h"

namespace Corvalenta::Application
{
// The packs of gems that are for sale.
class IShopConfig
{
public:
    using Pack = IPremiumCurrencyShopProductConfig;

    // The getters go from the smallest pack to the largest, in the order of PackSize. A pack
    // doesn't carry its size, so code that lists packs for a PackList must keep this order.
    virtual const Pack& TinyPremiumCurrencyProduct() const = 0;
    virtual const Pack& SmallPremiumCurrencyProduct() const = 0;
    virtual const Pack& MediumPremiumCurrencyProduct() const = 0;
    virtual const Pack& LargePremiumCurrencyProduct() const = 0;
    virtual const Pack& HugePremiumCurrencyProduct() const = 0;
    virtual const Pack& GiganticPremiumCurrencyProduct() const = 0;

protected:
    ~IShopConfig() = default;
};

// This asset loads only if all six packs do.
class ShopConfig : public IShopConfig
{
public:
    void Fields(FieldVisitor& visit);

    // The getters dereference without a check and rely on each field being marked Required in the
    // field list. A pack that became optional would need a check here.
    const Pack& TinyPremiumCurrencyProduct() const override { return *_tinyPremiumCurrencyProduct; }
    const Pack& SmallPremiumCurrencyProduct() const override { return *_smallPremiumCurrencyProduct; }
    const Pack& MediumPremiumCurrencyProduct() const override { return *_mediumPremiumCurrencyProduct; }
    const Pack& LargePremiumCurrencyProduct() const override { return *_largePremiumCurrencyProduct; }
    const Pack& HugePremiumCurrencyProduct() const override { return *_hugePremiumCurrencyProduct; }
    const Pack& GiganticPremiumCurrencyProduct() const override { return *_giganticPremiumCurrencyProduct; }

private:
    Asset<Pack> _tinyPremiumCurrencyProduct;
    Asset<Pack> _smallPremiumCurrencyProduct;
    Asset<Pack> _mediumPremiumCurrencyProduct;
    Asset<Pack> _largePremiumCurrencyProduct;
    Asset<Pack> _hugePremiumCurrencyProduct;
    Asset<Pack> _giganticPremiumCurrencyProduct;
};
}

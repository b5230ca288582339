#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IShopProductConfig
{
public:
    // Also the source under which the product's rewards are claimed.
    virtual const std::string& ProductId() const = 0;

protected:
    ~IShopProductConfig() = default;
};

// A product as a screen shows it.
struct ShopProductItem
{
    const IShopProductConfig* ProductConfig = nullptr;
    std::optional<std::string> Price;
    std::optional<int> Amount;

    std::string AmountText() const { return Amount ? std::to_string(*Amount) : std::string{}; }
};

// What a feature sells in its section of the shop, and the section's callbacks.
class IShopExtensionProductCatalog
{
public:
    virtual ~IShopExtensionProductCatalog() = default;
};
}

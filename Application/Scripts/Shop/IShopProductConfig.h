#pragma once

#include <memory>
#include <optional>
#include <string>

namespace Corvalenta::Application
{
// A product of the shop. Each kind of product has an interface of its own, by which its handler recognizes it.
class IShopProductConfig
{
public:
    // Identifies the product. The product's rewards are claimed with this id as their source.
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
    std::string PriceText(const std::string& defaultText) const
    {
        return Price && !Price->empty() ? *Price : defaultText;
    }
};

// What a feature sells in its section of the shop, and the section's callbacks.
class IShopExtensionProductCatalog
{
public:
    virtual ~IShopExtensionProductCatalog() = default;

    // Returned by features that have nothing to show. No section accepts this catalog.
    static const std::shared_ptr<IShopExtensionProductCatalog> DEFAULT;
};

class EmptyShopExtensionProductCatalog final : public IShopExtensionProductCatalog
{
};

inline const std::shared_ptr<IShopExtensionProductCatalog> IShopExtensionProductCatalog::DEFAULT =
    std::make_shared<EmptyShopExtensionProductCatalog>();
}

#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// A section of the shop that belongs to another feature. Sections are inactive in the template of the shop's screen.
// The screen passes every catalog to each of them.
class ShopExtensionUIBase : public Component
{
public:
    // `catalog` must outlive the section.
    virtual void TryApplyProductCatalog(const IShopExtensionProductCatalog& catalog) = 0;
};

// Shows the first catalog of its own type, and is hidden until then.
template <class TCatalog>
class ShopExtensionUI : public ShopExtensionUIBase
{
public:
    void TryApplyProductCatalog(const IShopExtensionProductCatalog& catalog) final
    {
        if (_hasAppliedProductCatalog)
        {
            return;
        }
        const auto* const own = dynamic_cast<const TCatalog*>(&catalog);
        GetNode().SetActive(own != nullptr);
        if (own)
        {
            ApplyProductCatalog(*own);
            _hasAppliedProductCatalog = true;
        }
    }

protected:
    virtual void ApplyProductCatalog(const TCatalog& catalog) = 0;

private:
    bool _hasAppliedProductCatalog = false;
};
}

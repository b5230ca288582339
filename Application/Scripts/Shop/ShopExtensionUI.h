#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// A section of the shop that belongs to another feature. The shop's screen offers every catalog of a visit to all that
// it finds in its template, where they begin inactive.
class ShopExtensionUIBase : public Component
{
public:
    // The catalog outlives the section.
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

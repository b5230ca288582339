#pragma once

#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopProductCatalog.h"
#include "Application/Scripts/Shop/ShopExtensionUI.h"

namespace Corvalenta::Application
{
class PackList;

// The shop's section that sells all six packs of boost tokens.
class BoostTokensShopExtensionUI final : public ShopExtensionUI<BoostTokensShopProductCatalog>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void ApplyProductCatalog(const BoostTokensShopProductCatalog& catalog) override;

    Ref<PackList> _packs;
};
}

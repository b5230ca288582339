/*
 * Shows the packs of the catalog, from Tiny upwards, and reports a chosen one to the catalog's
 * callbacks.
 */
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopExtensionUI.h"

#include "Application/Scripts/Shop/PackCard.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
COMPONENT(BoostTokensShopExtensionUI, Component, _packs)

void BoostTokensShopExtensionUI::ApplyProductCatalog(const BoostTokensShopProductCatalog& catalog)
{
    // The callback keeps a reference to `catalog`, which must stay alive while packs can be
    // chosen.
    _packs->Show(catalog.Packs, PackSize::Tiny, [&catalog](const ShopProductItem& pack, std::string_view letter)
                 { catalog.Callbacks.OnStartPurchase(pack, catalog.Source.Append(letter)); });
}
}

/*
 * Shows the four packs on their cards and passes clicks on to the catalog's callbacks. Each card
 * gets its price, a buy handler and an info handler.
 */
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopExtensionUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Scene/ScopedValue.h"

namespace Corvalenta::Application
{
COMPONENT(ExtensionPackCard, Component, _buyButton, _priceText, _infoButton)

void ExtensionPackCard::SetPrice(int price)
{
    _priceText->Set(std::to_string(price));
}

COMPONENT(AvatarExtensionsShopExtensionUI, Component, _facePack, _memeFacePack, _outfitPack, _backAttachmentPack)

void AvatarExtensionsShopExtensionUI::ApplyProductCatalog(const Catalog& catalog)
{
    const AvatarExtensionsRewardsConfig& packs = catalog.Packs;
    SetUpCard(*_facePack, catalog, packs.FaceProduct, "Face package", "face_info");
    SetUpCard(*_memeFacePack, catalog, packs.MemeFaceProduct, "Meme faces", "meme_face_info");
    SetUpCard(*_outfitPack, catalog, packs.OutfitProduct, "Outfit package", "outfit_info");
    SetUpCard(*_backAttachmentPack, catalog, packs.BackAttachmentsProduct, "Bags package", "back_attachment_info");
}

void AvatarExtensionsShopExtensionUI::SetUpCard(ExtensionPackCard& card, const Catalog& catalog, const Pack& pack,
                                                const char* infoTitle, const char* infoSource)
{
    card.SetPrice(pack.PremiumCurrencyCost);
    // The handlers keep references to `catalog` and `pack`, so the catalog and the packs behind it
    // must live as long as a click can arrive.
    card.BuyButton().Clicked.Subscribe(this, [this, &catalog, &pack] { HandlePurchase(catalog, pack).Forget(); });
    // The source extends the catalog's, with `face_info` for the face card, and is copied into the
    // handler. The request ends with this component, through its destruction token.
    const auto showInfo = [this, &catalog, &pack, infoTitle, source = catalog.Source.Append(infoSource)]
    { catalog.Callbacks.OnInfoButtonClicked(infoTitle, pack, source, DestructionToken()).Forget(); };
    card.InfoButton().Clicked.Subscribe(this, showInfo);
}

Task<> AvatarExtensionsShopExtensionUI::HandlePurchase(const Catalog& catalog, const Pack& pack)
{
    // One flag serves all four cards: while a face pack is being bought, a click on the outfit
    // card is dropped, not queued.
    if (!_isPurchasing)
    {
        // Holds the flag through the wait, and resets it at the end even if the purchase fails.
        const Utils::Scope purchasing = Utils::ScopedValue(_isPurchasing, true);
        co_await catalog.Callbacks.OnStartClaimingReward(pack, catalog.Source);
    }
}
}

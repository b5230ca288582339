/*
 * Declares the shop section that sells the four packs, and the card that it fills for each. The
 * section keeps references to its cards and one flag that they share.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopProductCatalog.h"
#include "Application/Scripts/Shop/ShopExtensionUI.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// The shop's card for one pack.
class ExtensionPackCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Dereferences the field, so the button must be set on the card.
    Button& BuyButton() const { return *_buyButton; }
    Button& InfoButton() const { return *_infoButton; }
    void SetPrice(int price);

private:
    Ref<Button> _buyButton;
    Ref<Text> _priceText;
    Ref<Button> _infoButton;
};

class AvatarExtensionsShopExtensionUI final : public ShopExtensionUI<AvatarExtensionsShopProductCatalog>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    using Catalog = AvatarExtensionsShopProductCatalog;
    using Pack = AvatarExtensionsRewardProductConfig;

    void ApplyProductCatalog(const Catalog& catalog) override;
    // `infoTitle` must stay valid while the card can be clicked, because the info handler keeps
    // the pointer; the callers pass literals.
    void SetUpCard(ExtensionPackCard& card, const Catalog& catalog, const Pack& pack, const char* infoTitle,
                   const char* infoSource);
    Task<> HandlePurchase(const Catalog& catalog, const Pack& pack);

    Ref<ExtensionPackCard> _facePack;
    Ref<ExtensionPackCard> _memeFacePack;
    Ref<ExtensionPackCard> _outfitPack;
    Ref<ExtensionPackCard> _backAttachmentPack;

    // True while a purchase from one of the cards runs; `HandlePurchase` ignores clicks meanwhile.
    Property<bool> _isPurchasing;
};
}

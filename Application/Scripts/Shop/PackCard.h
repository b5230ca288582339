#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <span>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
enum class PackSize
{
    Tiny,
    Small,
    Medium,
    Large,
    Huge,
    Gigantic
};

// One pack of gems or tokens, with its button.
class PackCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show(const ShopProductItem& pack, const std::string& defaultPriceText, const std::string& picture);
    void OfferDoubling(bool isOffered);
    Button& BuyButton() const { return *_buyButton; }

private:
    Ref<Node> _pile; // pictures below it that are tagged "Piece" show what is sold
    Ref<Text> _amountText;
    Ref<Node> _offer; // shows the doubled amount beside the plain one
    Ref<Text> _offerAmountText;
    Ref<Text> _normalAmountText;
    Ref<Node> _bonus; // the badge "x2"
    Ref<Button> _buyButton;
    Ref<Text> _priceText;
};

// Cards for packs of growing size: "Application/Shop/SixPacks" and, from small to large, "Application/Shop/ThreePacks".
class PackList final : public Component
{
public:
    // `letter` is what analytics call the pack's size: "t", "s", "m", "l", "h" or "g".
    using BuyHandler = std::function<void(const ShopProductItem& pack, std::string_view letter)>;

    void Fields(FieldVisitor& visit) override;

    // May be called only once, with one pack for each card. `smallest` is the size of the first pack.
    void Show(std::span<const ShopProductItem> packs, PackSize smallest, const BuyHandler& onBuy);
    // Whether the cards show the doubled amount beside the plain one. They don't until this is called.
    void OfferDoubling(bool isOffered);

private:
    std::vector<Ref<PackCard>> _cards;
    std::string _picture = "PC"; // a gem
    std::string _defaultPriceText = "Buy";
};
}

/*
 * Fills the cards of a list of packs and reports which pack was clicked. PackList matches packs to
 * cards by index and gives each card its texts and picture, then ties its button to the buy
 * handler. The doubled amount is prepared at once but shown only through OfferDoubling.
 */
#include "Application/Scripts/Shop/PackCard.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/AddSaturated.h"

#include <array>
#include <cassert>

namespace Corvalenta::Application
{
namespace
{
// What analytics call the sizes, in the order of `PackSize`: "t" is tiny, and "g" gigantic.
constexpr std::array<std::string_view, 6> PackLetters{"t", "s", "m", "l", "h", "g"};
}

COMPONENT(PackCard, Component, _pile, _amountText, _offer, _offerAmountText, _normalAmountText, _bonus, _buyButton,
          _priceText)

void PackCard::Show(const ShopProductItem& pack, const std::string& defaultPriceText, const std::string& picture)
{
    const int amount = pack.Amount.value_or(0);
    _amountText->Set(pack.AmountText());
    _normalAmountText->Set(pack.AmountText());
    // A pack of 500 shows 1000 here; a sum too large for an int stops at the limit instead of
    // overflowing.
    _offerAmountText->Set(Utils::AddSaturated(amount, amount));
    _priceText->Set(pack.PriceText(defaultPriceText));
    for (Image* const image : _pile->GetAllBelow<Image>(Search::All))
    {
        // Other images below the pile keep their own picture.
        if (image->GetNode().Tag() == "Piece")
        {
            image->SetPicture(picture);
        }
    }
}

void PackCard::OfferDoubling(bool isOffered)
{
    _offer->SetActive(isOffered);
    _bonus->SetActive(isOffered);
}

COMPONENT(PackList, Component, _cards, _picture, _defaultPriceText)

void PackList::Show(std::span<const ShopProductItem> packs, PackSize smallest, const BuyHandler& onBuy)
{
    assert(packs.size() == _cards.size());
    for (std::size_t i = 0; i < packs.size(); ++i)
    {
        // With Small (1) as the first size, the third pack gets index 3, which is "l". `at` throws
        // if the sizes run past Gigantic.
        const std::string_view letter = PackLetters.at(static_cast<std::size_t>(smallest) + i);
        _cards[i]->Show(packs[i], _defaultPriceText, _picture);
        // The handler and the pack are copied, since clicks come after the caller's span may be
        // gone. The copied pack still points to its product config, which must live on.
        _cards[i]->BuyButton().Clicked.Subscribe(this, [onBuy, pack = packs[i], letter] { onBuy(pack, letter); });
    }
}

void PackList::OfferDoubling(bool isOffered)
{
    for (const Ref<PackCard>& card : _cards)
    {
        card->OfferDoubling(isOffered);
    }
}
}

/*
 * Fills the popup and the button of an offer with its texts. The popup reads everything from its
 * handle in `Init` and then leaves the buying or closing to `_popup` in `Idle`, while the button
 * is given its offer from outside.
 */
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/OfferUI.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Shared/Scripts/CurrencyOffers/OfferPopupBehaviour.h"
#include "Utils/Values/CompactNumber.h"

#include <fmt/format.h>
#include <string>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Shared by the popup and the button, so that both write a price the same way.
std::string PriceText(const PremiumCurrencyToCoinsConversionOffer& offer)
{
    return fmt::format("<sprite name=\"PC\">{}", offer.RequiredPremiumCurrency);
}
}

COMPONENT(PremiumCurrencyToCoinsOfferPopupUIRoot, UIRoot, _popup, _amountText, _costText, _discountGO, _valueText)
COMPONENT(PremiumCurrencyToCoinsOfferButtonBehaviour, Component, _coinsAmountLabel, _premiumCurrencyAmountLabel,
          _button)

void PremiumCurrencyToCoinsOfferPopupUIRoot::Init()
{
    const PremiumCurrencyToCoinsConversionOffer& offer = Handle().Offer;
    _amountText->Set(Utils::ToCompactNumber(offer.RewardedCoinsAmount));
    _costText->Set(PriceText(offer));
    _valueText->Set(fmt::format("<size=55>{}</size><b>%</b>\nOff", offer.DiscountPercentage));
    // The percentage text is filled in even for 0, and this switch hides `_discountGO` in that
    // case.
    _discountGO->SetActive(offer.DiscountPercentage > 0);
    // The end time is empty for an offer without a time limit.
    _popup->StartTimer(Handle().TimeController, offer.EndTime);
}

Task<> PremiumCurrencyToCoinsOfferPopupUIRoot::Idle(CancellationToken ct)
{
    co_await _popup->BuyOrClose(Handle().Purchase, Services(), ct);
}

void PremiumCurrencyToCoinsOfferButtonBehaviour::SetupWithOffer(const PremiumCurrencyToCoinsConversionOffer& offer)
{
    _coinsAmountLabel->Set(Utils::ToCompactNumber(offer.RewardedCoinsAmount));
    _premiumCurrencyAmountLabel->Set(PriceText(offer));
}

const Event<>& PremiumCurrencyToCoinsOfferButtonBehaviour::OnClick() const
{
    // This is the button's own event, so subscribers hang directly on `_button`, which must be set
    // by then.
    return _button->Clicked;
}
}

/*
 * Connects an offer of coins for gems to the two places that show it. The popup comes as a pair:
 * the handle carries the data and the purchase, and the root displays them. The button is a plain
 * component that shows the offer and passes on clicks, without buying anything itself.
 */
#pragma once

#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"

#include <string_view>
#include <utility>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::Shared
{
class OfferPopupBehaviour;
}

namespace Corvalenta::RaraDuvavad
{
class PremiumCurrencyToCoinsOfferPopupUIHandle final : public Application::UIHandle
{
public:
    // The offer is copied and the purchase is moved in, but the time controller is only referenced
    // and must outlive the handle.
    PremiumCurrencyToCoinsOfferPopupUIHandle(PremiumCurrencyToCoinsConversionOffer offer,
                                             Shared::OfferPurchase purchase, Application::ITimeController& time)
        : Offer(offer), Purchase(std::move(purchase)), TimeController(time)
    {
    }

    std::string_view AddressableKey() const override { return "RaraDuvavad/PremiumCurrencyToCoinsOfferPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // A constant copy, so the texts and the timer of an open popup keep describing the same offer
    // when the controller makes new ones.
    const PremiumCurrencyToCoinsConversionOffer Offer;
    const Shared::OfferPurchase Purchase;
    Application::ITimeController& TimeController;
};

class PremiumCurrencyToCoinsOfferPopupUIRoot final
    : public Application::UIRoot<PremiumCurrencyToCoinsOfferPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Shared::OfferPopupBehaviour> _popup;
    Ref<Text> _amountText;
    Ref<Text> _costText;
    Ref<Node> _discountGO;
    Ref<Text> _valueText;
};

// The offer in the upgrade screen, with its button.
class PremiumCurrencyToCoinsOfferButtonBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Only the texts are kept, not the offer, so this must be called again whenever the offer
    // changes.
    void SetupWithOffer(const PremiumCurrencyToCoinsConversionOffer& offer);
    const Event<>& OnClick() const;

private:
    Ref<Text> _coinsAmountLabel;
    Ref<Text> _premiumCurrencyAmountLabel;
    Ref<Button> _button;
};
}

/*
 * Shows the offer and waits for the player to close it or get a tier. `Init` fills the texts and
 * follows the tier; a race between the close button and two purchase loops then decides the
 * result. The purchases themselves are made by the handle's callbacks.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassPromoUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
std::string NameOfLooks(int count)
{
    // A count of 2 gives "2 new looks"; 0 speaks of gems, which steps pay in place of looks the
    // player owns.
    return count == 0 ? "more gems" : count == 1 ? "a new look" : fmt::format("{} new looks", count);
}
}

COMPONENT(BoostPassPromoUIRoot, UIRootWithResult, _closeButton, _infoButtons, _premiumPurchaseButton,
          _premiumPlusPurchaseButton, _premiumPriceText, _premiumPlusPriceText, _premiumPlusPerks, _premiumTierOffer)

void BoostPassPromoUIRoot::Init()
{
    for (const Ref<Button>& button : _infoButtons)
    {
        button->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnInfoButton(Handle().Source); });
    }
    _premiumPriceText->Set(Handle().PremiumPriceString);
    _premiumPlusPerks->Set("Everything in Premium,\nplus " + NameOfLooks(Handle().PremiumPlusLooks));
    Handle().CurrentTier.Subscribe(this, &BoostPassPromoUIRoot::ShowTier);
}

void BoostPassPromoUIRoot::ShowTier(BoostPassPurchaseTier tier)
{
    _premiumTierOffer->SetActive(tier == BoostPassPurchaseTier::Free);
    // An owner of premium sees the upgrade price, other players the full one.
    _premiumPlusPriceText->Set(tier == BoostPassPurchaseTier::Premium ? Handle().PremiumPlusUpgradePriceString
                                                                      : Handle().PremiumPlusPriceString);
}

void BoostPassPromoUIRoot::HandleQuery(const CloseTabUIs& query)
{
    // Goes through the button, so the popup ends by the same path as when the player closes it.
    _closeButton->Click();
}

Task<bool> BoostPassPromoUIRoot::IdleWithResult(CancellationToken ct)
{
    using Callbacks = BoostPassPromoUIHandle::ICallbacks;
    const int winner = co_await Race(
        NextClick(_closeButton), [this](CancellationToken run)
        { return WaitUntilBought(_premiumPurchaseButton, &Callbacks::OnPremiumPurchaseButton, std::move(run)); },
        [this](CancellationToken run)
        {
            return WaitUntilBought(_premiumPlusPurchaseButton, &Callbacks::OnPremiumPlusPurchaseButton, std::move(run));
        });
    // Index 0 is the close button; 1 and 2 are the purchases, which finish only once a tier is
    // granted.
    co_return winner != 0;
}

Task<> BoostPassPromoUIRoot::WaitUntilBought(Ref<Button> button, Purchase purchase, CancellationToken ct)
{
    // A refused purchase leads back to waiting for the next click, which keeps the popup open.
    do
    {
        co_await NextClick(button);
    } while (!co_await (Handle().Callbacks.*purchase)(Handle().Source, ct));
}
}

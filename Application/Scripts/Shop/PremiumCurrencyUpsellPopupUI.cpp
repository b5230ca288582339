/*
 * Runs the popup that sells gems to a player who has too few. Init fills in the texts and packs.
 * Both close buttons, the query to close tabs and a finished purchase all set one signal, and Idle
 * ends when that signal is set.
 */
#include "Application/Scripts/Shop/PremiumCurrencyUpsellPopupUI.h"

#include "Application/Scripts/Shop/PackCard.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(PremiumCurrencyUpsellPopupUIRoot, UIRoot, _closeButton, _fullScreenCloseButton, _packs, _descriptionText)

void PremiumCurrencyUpsellPopupUIRoot::Init()
{
    const auto close = [this] { _closeSignal.SetResult(); };
    _closeButton->Clicked.Subscribe(this, close);
    _fullScreenCloseButton->Clicked.Subscribe(this, close);
    _descriptionText->Set(
        fmt::format("You are missing <size=150%><color=#B5F122>{}</color><size=100%> {}\r\nPurchase more?",
                    Handle().MissingAmount, Handle().MissingAmount == 1 ? "Gem" : "Gems"));
    // The data holds the small, medium and large packs in this order, so starting at Small gives
    // the letters "s", "m" and "l". A click can't await the purchase, so its task is left to run
    // by itself.
    _packs->Show(Handle().Packs, PackSize::Small,
                 [this](const ShopProductItem& pack, std::string_view letter) { Buy(pack, letter).Forget(); });
    _packs->OfferDoubling(!Handle().HasPurchasedDoublePremiumCurrency);
}

Task<> PremiumCurrencyUpsellPopupUIRoot::Idle(CancellationToken ct)
{
    co_await _closeSignal.Wait();
}

// Takes the pack by value, because the coroutine can still be running after the click handler has
// returned.
Task<> PremiumCurrencyUpsellPopupUIRoot::Buy(ShopProductItem pack, std::string_view letter)
{
    const PremiumCurrencyUpsellPopupUIHandle& popup = Handle();
    // Only this report has the pack's letter in its source; the purchase below gets the plain
    // source.
    popup.Callbacks.OnStartPurchasePremiumCurrency(pack.Amount.value_or(0), popup.Source.Append(letter));
    // Tied to the life of the popup, not to a token of Show or Idle.
    co_await popup.Callbacks.OnPurchase(*pack.ProductConfig, popup.Source, DestructionToken());
    _closeSignal.SetResult();
}
}

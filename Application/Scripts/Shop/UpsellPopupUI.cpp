/*
 * Runs the upsell popup. The close button and a finished purchase both complete the one signal
 * that Idle waits for.
 */
#include "Application/Scripts/Shop/UpsellPopupUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(UpsellPopupUIRoot, UIRoot, _closeButton, _rewardPurchaseButton, _rewardPriceText, _defaultPriceText)

void UpsellPopupUIRoot::Init()
{
    _rewardPurchaseButton->Clicked.Subscribe(this, [this] { Buy().Forget(); });
    _rewardPriceText->Set(Handle().PremiumReward.PriceText(_defaultPriceText));
    _closeButton->Clicked.Subscribe(this, [this] { _closeSignal.SetResult(); });
}

Task<> UpsellPopupUIRoot::Idle(CancellationToken ct)
{
    co_await _closeSignal.Wait();
}

Task<> UpsellPopupUIRoot::Buy()
{
    const UpsellPopupUIHandle& popup = Handle();
    // Without a product nothing is reported and the popup stays open.
    if (const IShopProductConfig* const product = popup.PremiumReward.ProductConfig)
    {
        popup.Callbacks.OnStartUpsellPurchase(popup.Source);
        co_await popup.Callbacks.OnPurchase(*product, popup.Source, DestructionToken());
        // Reached only when OnPurchase returns. If it throws, for instance after cancellation, the
        // signal is not set here.
        _closeSignal.SetResult();
    }
}
}

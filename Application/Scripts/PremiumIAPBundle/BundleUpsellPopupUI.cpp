#include "Application/Scripts/PremiumIAPBundle/BundleUpsellPopupUI.h"

#include "Application/Scripts/PremiumIAPBundle/BundleCard.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"

#include <functional>

namespace Corvalenta::Application
{
COMPONENT(BundleUpsellPopupUIRoot, UIRoot, _starterBundleContainer, _thanks, _closeButton)

void BundleUpsellPopupUIRoot::Init()
{
    const BundleUpsellPopupUIHandle& popup = Handle();
    _starterBundleContainer->GetNode().SetActive(!popup.HasPurchasedFirstPurchasePack);
    _thanks->SetActive(popup.HasPurchasedFirstPurchasePack);
    _starterBundleContainer->Show(popup.Bundle, [&popup]
                                  { popup.Callbacks.OnBundleUpsell(*popup.Bundle.ProductConfig, popup.Source); });
}

// The popup reacts to the purchase at once. If it looked only once a frame, the button could be pressed again before
// that.
Task<> BundleUpsellPopupUIRoot::Idle(CancellationToken ct)
{
    co_await Race(NextClick(_closeButton), First(Handle().IsWindowOpen, std::logical_not<>{}));
}
}

#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"

#include <optional>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ITimeController;
struct UIServices;
}

namespace Corvalenta::Shared
{
// What every popup of an offer does, beside the root of its screen: it counts down, and waits to be bought or closed.
// The game's template has nodes named like the fields of this and of `OfferPurchaseBehaviour`.
class OfferPopupBehaviour final : public Component
{
public:
    using Companions = WithCompanions<OfferPurchaseBehaviour>;

    void Fields(FieldVisitor& visit) override;

    // For the root's `Init`. After the end the offer is a last chance, and can still be bought.
    void StartTimer(Application::ITimeController& time, std::optional<DateTime> endTime);
    // For the root's `Idle`: true if it was bought. A purchase that fails leaves the popup open.
    Task<bool> BuyOrClose(OfferPurchase purchase, const Application::UIServices& services, CancellationToken ct);

private:
    Ref<Button> _closeButton;
    Ref<Button> _purchaseButton;
    Ref<Text> _timerText;
    Ref<Node> _timerGO;
    Ref<Node> _lastChanceGO;
};
}

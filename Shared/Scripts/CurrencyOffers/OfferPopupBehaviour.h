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
// What all popups that sell a game's money have in common: the countdown, and waiting until the offer is bought or the
// popup closed. Belongs on the same node as the screen's `UIRoot`. The game's template has nodes that are named like
// the fields of this class and of `OfferPurchaseBehaviour`.
class OfferPopupBehaviour final : public Component
{
public:
    using Companions = WithCompanions<OfferPurchaseBehaviour>;

    void Fields(FieldVisitor& visit) override;

    // Must be called from the root's `Init`. After `endTime` the popup shows the offer as a last chance, which can
    // still be bought.
    void StartTimer(Application::ITimeController& time, std::optional<DateTime> endTime);
    // Must be called from the root's `Idle`. Returns true if the offer was bought, and false if the popup was closed. A
    // purchase that fails leaves the popup open.
    Task<bool> BuyOrClose(OfferPurchase purchase, const Application::UIServices& services, CancellationToken ct);

private:
    Ref<Button> _closeButton;
    Ref<Button> _purchaseButton;
    Ref<Text> _timerText;
    Ref<Node> _timerGO;
    Ref<Node> _lastChanceGO;
};
}

/*
 * Runs the countdown of an offer popup and turns its two buttons into one result. `StartTimer`
 * keeps refreshing the nodes for as long as the repeat lasts, independently of `BuyOrClose`, which
 * waits for clicks and leaves the purchase itself to the `OfferPurchaseBehaviour` on the same
 * node.
 */
#include "Shared/Scripts/CurrencyOffers/OfferPopupBehaviour.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/UIServices.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
constexpr double SecondsPerUpdate = 0.5;
}

COMPONENT(OfferPopupBehaviour, Component, _closeButton, _purchaseButton, _timerText, _timerGO, _lastChanceGO)

void OfferPopupBehaviour::StartTimer(ITimeController& time, std::optional<DateTime> endTime)
{
    // Holds `time` by reference, so the controller must outlive the repeated updates. `endTime` is
    // a copy.
    const auto update = [this, &time, endTime]
    {
        const auto left = TimeLeft(endTime, time.UtcNow());
        // An empty `left` is not equal to zero, so an offer without an end never counts as a last
        // chance: its timer node stays active with an empty text.
        const bool isLastChance = left == TimeSpan{};
        _timerGO->SetActive(!isLastChance);
        _lastChanceGO->SetActive(isLastChance);
        _timerText->Set(left ? Utils::ToShortenedTimerString(*left) : "");
    };
    update();
    Repeat(*this, SecondsPerUpdate, -1, update);
}

Task<bool> OfferPopupBehaviour::BuyOrClose(OfferPurchase purchase, const UIServices& services, CancellationToken ct)
{
    // A failed purchase leads back to this wait. For example, a failed buy followed by a click on
    // close returns false.
    while (co_await FirstClick(_purchaseButton, _closeButton) == _purchaseButton)
    {
        if (co_await Get<OfferPurchaseBehaviour>()->Buy(purchase, services, ct))
        {
            co_return true;
        }
    }
    co_return false;
}
}

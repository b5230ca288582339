/*
 * Connects the restaurant's display to the content of its handle. `Init` ties visibility to
 * properties and passes clicks on to the callbacks, and `Wire` does the same for each of the two
 * boost buttons. Each change of a boost's remaining time then arrives in `BoosterButton::Show`,
 * which switches the panels and moves the fill.
 */
#include "Games/RovivOvoduze/Scripts/UI/OverlayUI.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"

#include <fmt/format.h>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

COMPONENT(BoosterButton, Component, _boostButton, _boosterFillImage, _boosterText, _boostActivePanel,
          _boostInactivePanel)

const Event<>& BoosterButton::Clicked() const
{
    return _boostButton->Clicked;
}

void BoosterButton::Show(const std::optional<TimeAndTotal>& time)
{
    // Has to come before the panels are switched: an inactive panel here means that a new boost
    // has just begun.
    if (time && !_boostActivePanel->IsSelfActive())
    {
        _boosterFillImage->SetFill(1); // the last boost has emptied it
    }
    _boostActivePanel->SetActive(time.has_value());
    _boostInactivePanel->SetActive(!time);
    if (!time)
    {
        return;
    }
    constexpr double seconds = 0.95; // ends just before the next update, which comes after a second
    const TimeSpan left = time->Duration;
    // The fill moves to the share that is left: with 30 of 120 seconds, to 0.25.
    _filling = FillTo(*_boosterFillImage, static_cast<float>(left / time->Total), seconds).Eased(Ease::Linear);
    // 65 seconds are shown as "1m 5s", 45 seconds as "45s".
    _boosterText->Set(left.TotalMinutes() >= 1 ? fmt::format("{}m {}s", ToInt(left.TotalMinutes()), left.Seconds())
                                               : fmt::format("{}s", left.Seconds()));
}

COMPONENT(RovivOvoduzeOverlayUIRoot, UIRoot, _gameCurrency, _mapButton, _capacityBooster, _movementSpeedBooster,
          _speedCaption, _offerBadge)

void RovivOvoduzeOverlayUIRoot::Init()
{
    // The click handlers refer to this content in the handle, so the handle must live as long as
    // the subscriptions.
    const auto& shown = Handle().Shown;
    _gameCurrency->Setup(shown.GameCurrencyAmount, shown.TweenedIcons, DudodEvodavConsts::GameCurrencyTargetKey);
    _mapButton->GetNode().ActiveWhile(shown.IsMapShown);
    _mapButton->Clicked.Subscribe(this, [&shown] { shown.Callbacks.OnMapButtonClick(); });
    Wire(*_capacityBooster, DudodEvodavConsts::CarryingCapacityPowerup, shown.CapacityBoosterDuration);
    Wire(*_movementSpeedBooster, DudodEvodavConsts::MovementSpeedPowerup, shown.SpeedBoosterDuration);
    _speedCaption->ActiveWhile(shown.IsBoostForced);
    _offerBadge->Setup(shown.Time, shown.PremiumToGameCurrencyOffer);
    _offerBadge->Click.Subscribe(this, [&shown] { shown.Callbacks.OnPremiumToGameCurrencyOfferClick(); });
}

void RovivOvoduzeOverlayUIRoot::Wire(BoosterButton& button, const char* type,
                                     const ReadOnlyProperty<std::optional<TimeAndTotal>>& time)
{
    button.GetNode().ActiveWhile(Handle().Shown.AreBoostsShown);
    // Only the pointer is captured, so the text behind `type` must outlive the subscription. Each
    // click makes a new string from it for the callback.
    button.Clicked().Subscribe(this, [this, type] { Handle().Shown.Callbacks.OnBoosterButtonClick(type); });
    time.Subscribe(&button, &BoosterButton::Show);
}
}

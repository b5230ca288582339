/*
 * Fills the overlay once and then lets streams drive it. `OverlayUIRoot::Init` binds the coins,
 * the offer badge, the boosters and the full-stack notice to the inputs in the handle, and later
 * changes reach the widgets through those bindings. Each timed booster is a `BoosterButton` that
 * redraws its own dial on a short timer, which can be frozen. Clicks are passed on to the
 * callbacks in the handle; no booster is started here.
 */
#include "Games/RaraDuvavad/Scripts/UI/OverlayUI.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Shared/Scripts/CurrencyOffers/OfferBadgeBehaviour.h"

#include <fmt/format.h>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr double SecondsPerTimerUpdate = 0.1;
constexpr int Endlessly = -1;
constexpr double SecondsUntilFullStackIsTold = 0.2;

std::optional<Shared::BadgeOffer> ToBadgeOffer(const OptionalOffer& offer)
{
    // No offer stays no offer through `transform`. Of an existing one, only the end time is passed
    // on.
    return offer.transform([](const auto& each) { return Shared::BadgeOffer{each.EndTime}; });
}
}

COMPONENT(BoosterButton, Component, _button, _dial, _timerImage, _timerText, _useText, _tokenSource)
COMPONENT(OverlayUIRoot, UIRoot, _contentContainer, _isFullNotification, _coins, _speedBooster, _strengthBooster,
          _magnetPowerUpButton, _magnetAd, _magnetFreeText, _starsSource, _premiumCurrencyConversionBadge)

void BoosterButton::Setup(const BoosterInputs& booster, const OverlayUIInputs& overlay,
                          const TweenedIconsSourceKey& key)
{
    GetNode().ActiveWhile(overlay.AreBoostButtonsAvailable);
    _registration = overlay.TweenedIconsController.RegisterSource(key, *_tokenSource);
    // The dial with its timer text and the use text follow `IsActive` in opposite ways, so the
    // button shows one or the other.
    _dial->ActiveWhile(booster.IsActive);
    _timerText->GetNode().ActiveWhile(booster.IsActive);
    _useText->ActiveWhile(NotLatest(booster.IsActive));

    // `booster` is captured by value, but its `EndDate` is a reference and still reads the live
    // date. An empty `Duration` becomes zero, which `ShowTime` draws as a full dial as long as
    // time is left.
    const auto show = [this, booster, &time = overlay.TimeController]
    { ShowTime(booster.EndDate - time.UtcNow(), booster.Duration->value_or(TimeSpan{})); };
    const auto update = [show, isFrozen = overlay.IsPowerUpTimerBlocked]
    {
        // The freeze only stops the drawing, so the last time stays on the dial. The first tick
        // after it computes the time from the end date again.
        if (!isFrozen.Get())
        {
            show();
        }
    };
    // The dial of a booster that was running when the game was left appears while it is still frozen.
    show();
    // Redraws as soon as the booster starts or stops, instead of at the next tick, unless the
    // timer is frozen.
    booster.IsActive.Subscribe(this, update);
    Repeat(*this, SecondsPerTimerUpdate, Endlessly, update);
}

const Event<>& BoosterButton::Clicked() const
{
    return _button->Clicked;
}

std::string BoosterButton::TimerText(TimeSpan remaining)
{
    // The minutes appear from exactly one minute on: 60 seconds give "1m 0s".
    return remaining.TotalMinutes() >= 1 ? fmt::format("{}m {}s", remaining.Minutes(), remaining.Seconds())
                                         : fmt::format("{}s", remaining.Seconds());
}

void BoosterButton::ShowTime(TimeSpan remaining, TimeSpan duration)
{
    // The order of the tests avoids a division by zero: with a duration of zero, any time that is
    // left is caught by the second test and gives 1. The same test caps the fill if more time is
    // left than the stored duration. With 15 of 60 seconds left, the fill is 0.25.
    _timerImage->SetFill(remaining <= TimeSpan{} ? 0
                         : remaining >= duration ? 1
                                                 : static_cast<float>(remaining / duration));
    // The text is cleared when no time is left. The dial of a booster that the tutorial forces appears before it may
    // run, and would show the time of an earlier use.
    _timerText->Set(remaining > TimeSpan{} ? TimerText(remaining) : "");
}

void OverlayUIRoot::Init()
{
    OverlayUIHandle& handle = Handle();
    // Repeated equal values are dropped first, so that they do not count as changes. The delay
    // applies to both directions, to a stack that fills up and to one that gets room again.
    Quiet(Distinct(handle.IsWoodLogStackFull), SecondsUntilFullStackIsTold)
        .Subscribe(this, &OverlayUIRoot::OnIsWoodLogStackFullChanged);
    _coins->Setup(handle.CurrentCoinsAmount, handle.TweenedIconsController, COINS_TARGET_KEY);
    _starsRegistration = handle.TweenedIconsController.RegisterSource(STARS_FROM_CHOPPING_SOURCE_KEY, *_starsSource);
    _premiumCurrencyConversionBadge->Setup(handle.TimeController,
                                           Map(handle.CurrentPremiumCurrencyOffer, ToBadgeOffer));
    _premiumCurrencyConversionBadge->Click.Subscribe(this, [this]
                                                     { Handle().Callbacks.OnPremiumCurrencyConversionOfferClicked(); });
    InitBoosters();
    _contentContainer->ActiveWhile(NotLatest(handle.IsInBuilderMode));
}

void OverlayUIRoot::InitBoosters()
{
    OverlayUIHandle& handle = Handle();
    // The handle is itself an `OverlayUIInputs`, so it can be passed on as the inputs that both
    // buttons share.
    _speedBooster->Setup(handle.Speed, handle, SPEED_POWER_UP_SOURCE_KEY);
    _strengthBooster->Setup(handle.Strength, handle, STRENGTH_POWER_UP_SOURCE_KEY);
    _speedBooster->Clicked().Subscribe(this, [this] { Handle().Callbacks.OnMovementSpeedBoostClicked(); });
    _strengthBooster->Clicked().Subscribe(this, [this] { Handle().Callbacks.OnStrengthBoostClicked(); });
    _magnetPowerUpButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnMagnetClicked(); });
    // Being shown and being clickable are separate conditions: without logs to collect, the button
    // stays visible but does not react. The forced tutorial lifts the need for logs, and swaps the
    // advertisement sign for the free text.
    _magnetPowerUpButton->GetNode().ActiveWhile(
        AndLatest(handle.AreBoostButtonsAvailable, handle.IsMagnetBoostAvailable));
    _magnetPowerUpButton->InteractableWhile(OrLatest(handle.HasLogsForMagnet, handle.IsForcedMagnetTutorial));
    _magnetFreeText->ActiveWhile(handle.IsForcedMagnetTutorial);
    _magnetAd->ActiveWhile(NotLatest(handle.IsForcedMagnetTutorial));
}

void OverlayUIRoot::OnIsWoodLogStackFullChanged(bool isFull)
{
    Node& notification = *_isFullNotification;
    // A punch that is cut short could leave the notice at an odd size, so each change starts from
    // full scale.
    notification.SetLocalScale(1);
    if (isFull)
    {
        // The node must be active again before it fades in, because an earlier fade-out has
        // switched it off.
        notification.SetActive(true);
        _notificationTween =
            Sequence(*this)
                .Append(FadeTo(notification, 1, 0.25))
                .Join(PunchScale(notification, Vector3(0.2f), 0.25, /*vibration=*/1, /*elasticity=*/0.05f));
    }
    else
    {
        // The node is switched off only when the fade has ended; doing it right away would hide
        // the fade. Both directions use the same slot, so the new tween takes the place of the
        // previous one.
        _notificationTween = FadeTo(notification, 0, 0.25).OnDone([&notification] { notification.SetActive(false); });
    }
}
}

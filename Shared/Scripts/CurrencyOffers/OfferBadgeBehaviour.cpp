/*
 * Scales an offer's badge in and out and counts down its remaining time. The offer stream decides
 * size and end time, while a repeated update rewrites just the label from the stored `_endTime`.
 * Both read the clock, so `Setup` has to hand it over before either runs.
 */
#include "Shared/Scripts/CurrencyOffers/OfferBadgeBehaviour.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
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
constexpr double ScalingSeconds = 0.1;
}

COMPONENT(OfferBadgeBehaviour, Component, _container, _badgeButton, _timerLabel)

void OfferBadgeBehaviour::OnCreated()
{
    _badgeButton->Clicked.Subscribe(this, [this] { Click.Raise(); });
}

void OfferBadgeBehaviour::Setup(ITimeController& time, const Stream<std::optional<BadgeOffer>>& offer)
{
    // Stored before subscribing, because `UpdateFromOffer` dereferences it.
    _time = &time;
    offer.Subscribe(this, &OfferBadgeBehaviour::UpdateFromOffer);
    Repeat(*this, SecondsPerUpdate, -1, [this] { UpdateLabel(); });
}

void OfferBadgeBehaviour::UpdateFromOffer(const std::optional<BadgeOffer>& offer)
{
    _endTime = offer ? offer->EndTime : std::nullopt;
    // Decided only when an offer arrives. An offer without an end is shown, and one that is
    // already over on arrival is not.
    const bool isShown = offer && (!_endTime || *_endTime > _time->UtcNow());
    _scaling = ScaleTo(*_container, isShown ? 1.0f : 0.0f, ScalingSeconds);
    UpdateLabel();
}

void OfferBadgeBehaviour::UpdateLabel()
{
    const auto left = TimeLeft(_endTime, _time->UtcNow());
    // `TimeLeft` stops at zero: five seconds after the end it still gives zero, which selects
    // "Last Chance!". An empty value means that there is no end, and clears the label.
    _timerLabel->Set(!left ? "" : *left > TimeSpan{} ? Utils::ToShortenedTimerString(*left) : "Last Chance!");
}
}

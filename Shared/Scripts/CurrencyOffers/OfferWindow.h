#pragma once

#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>

namespace Corvalenta::Shared
{
struct BadgeOfferSaveState;

// How long and how often a game makes an offer.
struct OfferTerms
{
    // How long the offer can be bought. Empty if it never runs out.
    std::optional<TimeSpan> Duration{};
    // The time between the end of an offer and the beginning of the next. Empty if the next one begins at once.
    std::optional<TimeSpan> CoolDown{};
    // Whether the offer ends as soon as it has been bought.
    bool IsSinglePurchase = false;
};

// The offer that can be bought at present.
struct OfferWindow
{
    // True if the offer begins now. The caller must then save that with `RecordGeneratedBadgeOfferTimeCommand`.
    bool IsNew = false;
    std::optional<DateTime> EndTime{};
};

// The offer that can be bought at `now`. Empty during the cool-down that follows an offer's end or, if it may be bought
// only once, its purchase.
std::optional<OfferWindow> FindOfferWindow(const BadgeOfferSaveState& dates, DateTime now, const OfferTerms& terms);

// Never below zero; empty for an offer without an end.
std::optional<TimeSpan> TimeLeft(std::optional<DateTime> endTime, DateTime now);
}

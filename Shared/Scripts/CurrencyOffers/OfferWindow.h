#pragma once

#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>

namespace Corvalenta::Shared
{
struct BadgeOfferSaveState;

struct OfferTerms
{
    // Empty: it never runs out.
    std::optional<TimeSpan> Duration{};
    // From its end to the next one.
    std::optional<TimeSpan> CoolDown{};
    // Buying ends it.
    bool IsSinglePurchase = false;
};

struct OfferWindow
{
    // It begins now: the caller records that with `RecordGeneratedBadgeOfferTimeCommand`.
    bool IsNew = false;
    std::optional<DateTime> EndTime{};
};

// The offer that can be bought at `now`; none after a single purchase and during the cool-down.
std::optional<OfferWindow> FindOfferWindow(const BadgeOfferSaveState& dates, DateTime now, const OfferTerms& terms);

// Never below zero; empty for an offer without an end.
std::optional<TimeSpan> TimeLeft(std::optional<DateTime> endTime, DateTime now);
}

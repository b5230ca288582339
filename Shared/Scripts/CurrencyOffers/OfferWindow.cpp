/*
 * Derives the state of an offer from two saved dates, the current time and the game's terms.
 * Nothing is stored here: a new offer is only reported, and begins again at each call until the
 * caller saves its date.
 */
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"

#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"

#include <algorithm>

namespace Corvalenta::Shared
{
std::optional<OfferWindow> FindOfferWindow(const BadgeOfferSaveState& dates, DateTime now, const OfferTerms& terms)
{
    const auto endAfter = [&](DateTime start)
    { return terms.Duration.transform([&](TimeSpan duration) { return start + duration; }); };
    const auto& generated = dates.LastGeneratedBadgeOfferDate;
    const auto purchased = terms.IsSinglePurchase ? dates.LastPurchasedBadgeOfferDate : std::nullopt;
    // A purchase ends a single-purchase offer early, whatever its duration. Without a purchase or
    // a duration there is no end.
    const auto end = purchased ? purchased : generated.and_then(endAfter);

    const bool hasEnded = end && *end < now;
    const bool isCoolingDown = hasEnded && terms.CoolDown && now < *end + *terms.CoolDown;
    // With a duration of 24 hours and a cool-down of 12, an unbought offer ends after 24 hours,
    // nothing is offered until hour 36, and then a new one begins.
    if (!generated || (hasEnded && !isCoolingDown))
    {
        return OfferWindow{.IsNew = true, .EndTime = endAfter(now)};
    }
    // `purchased` matters at the very moment of the purchase, when the end is not yet earlier than
    // `now`.
    if (isCoolingDown || purchased)
    {
        return std::nullopt;
    }
    return OfferWindow{.EndTime = end};
}

std::optional<TimeSpan> TimeLeft(std::optional<DateTime> endTime, DateTime now)
{
    return endTime.transform([&](DateTime end) { return std::max(end - now, TimeSpan{}); });
}
}

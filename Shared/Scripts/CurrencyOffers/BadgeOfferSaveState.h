#pragma once

#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <optional>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Shared
{
// When a game last offered its own money for gems, and when the player bought it, both in UTC. The game's saved record
// holds this as a `Lazy` member.
struct BadgeOfferSaveState
{
    std::optional<DateTime> LastGeneratedBadgeOfferDate;
    // Empty if the last generated offer has not been bought.
    std::optional<DateTime> LastPurchasedBadgeOfferDate;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// The template arguments say where the game keeps the dates: `RecordGeneratedBadgeOfferTimeCommand<FarmRecord,
// &FarmRecord::Offers>{now}`.
template <class Record, Lazy<BadgeOfferSaveState> Record::* Part>
struct RecordGeneratedBadgeOfferTimeCommand
{
    DateTime Time;

    void Execute(Record& record) const
    {
        BadgeOfferSaveState& dates = (record.*Part).Edit();
        dates.LastGeneratedBadgeOfferDate = Time;
        dates.LastPurchasedBadgeOfferDate.reset();
    }
};

template <class Record, Lazy<BadgeOfferSaveState> Record::* Part>
struct RecordPurchasedBadgeOfferTimeCommand
{
    DateTime Time;

    void Execute(Record& record) const { (record.*Part).Edit().LastPurchasedBadgeOfferDate = Time; }
};
}

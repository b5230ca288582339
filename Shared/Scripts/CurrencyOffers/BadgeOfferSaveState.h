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
// When a game's offer of its own money for premium currency was last made and bought, in UTC. A `Lazy` member of the
// game's record.
struct BadgeOfferSaveState
{
    std::optional<DateTime> LastGeneratedBadgeOfferDate;
    // Since the last one was made.
    std::optional<DateTime> LastPurchasedBadgeOfferDate;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// `RecordGeneratedBadgeOfferTimeCommand<FarmRecord, &FarmRecord::Offers>{now}`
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

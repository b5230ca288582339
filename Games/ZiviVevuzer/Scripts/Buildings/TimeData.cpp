/*
 * Names the fields of a duration and formats it; a count of 90 minutes without hours prints as
 * "90:00".
 */
#include "Games/ZiviVevuzer/Scripts/Buildings/TimeData.h"

#include "Engine/Fields/Fields.h"

#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
FIELDS(TimeData, Hours, Minutes, Seconds)

std::string TimeData::ToString() const
{
    return Hours < 1 ? fmt::format("{}:{:02}", Minutes, Seconds)
                     : fmt::format("{}:{:02}:{:02}", Hours, Minutes, Seconds);
}
}

/*
 * Holds what is saved about the daily login rewards: the local time of the last claim and the
 * number of claims.
 */
#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct DailyLoginRewardsSaveState
{
    UnknownFields Unknown;
    std::optional<DateTime> LastClaimLocalTime;
    int ClaimCount = 0;

    void Fields(FieldVisitor& visit);
    static DailyLoginRewardsSaveState& In(ApplicationSaveState& state);
};
}

#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

enum class AppRatingFlowStatus
{
    NotShown = 0,
    Declined = 1,
    Accepted = 2,
    GivenRating = 3,
    Rewarded = 4
};

struct AppRatingFlowSaveState
{
    UnknownFields Unknown;
    // When the player last answered whether they like the game, or was asked for stars again after that, in UTC.
    std::optional<DateTime> LastShown;
    AppRatingFlowStatus RatingFlowStatus = AppRatingFlowStatus::NotShown;
    int StarsGiven = 0;

    void Fields(FieldVisitor& visit);
    static AppRatingFlowSaveState& In(ApplicationSaveState& state);
};
}

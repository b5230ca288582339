/*
 * Turns what happens with hats into analytics events. Those about a single hat carry its id as a
 * parameter, and `hats_seen` has none.
 */
#include "Application/Scripts/Hats/HatsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
namespace Dimensions = AnalyticsParameters::Dimensions;

void HatsAnalyticsController::SendHatObtained(const AvatarExtensionId& hatId)
{
    _analytics.SendEvent({"hat_added", {Dimensions::Id(hatId.Id)}});
}

void HatsAnalyticsController::SendHatSelected(const std::optional<AvatarExtensionId>& hatId)
{
    // An empty `hatId` means that the player took his hat off. It is sent as `<no-hat>`, so the
    // event still has an id.
    _analytics.SendEvent({"hat_selected", {Dimensions::Id(TextOf(hatId).value_or("<no-hat>"))}});
}

void HatsAnalyticsController::SendHatsSeen()
{
    _analytics.SendEvent({"hats_seen"});
}
}

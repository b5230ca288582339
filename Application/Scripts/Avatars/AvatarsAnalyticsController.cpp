/*
 * Turns changes to the player's avatars into analytics events; those for a single avatar carry its
 * id.
 */
#include "Application/Scripts/Avatars/AvatarsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
namespace Dimensions = AnalyticsParameters::Dimensions;

void AvatarsAnalyticsController::SendAvatarObtained(const AvatarId& avatarId)
{
    _analytics.SendEvent({"avatar_added", {Dimensions::Id(avatarId.Value.value_or("<invalid-id>"))}});
}

void AvatarsAnalyticsController::SendAvatarSelected(const AvatarId& avatarId)
{
    // An id without a value is a valid choice here, as it selects the default avatar, so it has a
    // text of its own.
    _analytics.SendEvent({"avatar_selected", {Dimensions::Id(avatarId.Value.value_or("<no-avatar>"))}});
}

void AvatarsAnalyticsController::SendAvatarsSeen()
{
    _analytics.SendEvent({"avatars_seen"});
}
}

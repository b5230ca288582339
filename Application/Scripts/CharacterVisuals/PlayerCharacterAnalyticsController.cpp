#include "Application/Scripts/CharacterVisuals/PlayerCharacterAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
namespace Dimensions = AnalyticsParameters::Dimensions;

void PlayerCharacterAnalyticsController::SendOpenPlayerCustomizationUI(bool hasNotificationIcon)
{
    _analytics.SendEvent({"customization_open", {Dimensions::Type(hasNotificationIcon ? "notification" : "organic")}});
}

void PlayerCharacterAnalyticsController::SendClosePlayerCustomizationUI(
    const std::optional<AvatarId>& equippedSkinId, const std::optional<AvatarExtensionId>& equippedHat)
{
    _analytics.SendEvent({"customization_close",
                          {Dimensions::Result(equippedSkinId.value_or(AvatarId{}).Value.value_or("<no-avatar>")),
                           Dimensions::Id(TextOf(equippedHat).value_or("no-hat"))}});
}
}

#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class PlayerCharacterAnalyticsController final : public Service
{
public:
    explicit PlayerCharacterAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendOpenPlayerCustomizationUI(bool hasNotificationIcon);
    void SendClosePlayerCustomizationUI(const std::optional<AvatarId>& equippedSkinId,
                                        const std::optional<AvatarExtensionId>& equippedHat);

private:
    IAnalyticsController& _analytics;
};
}

/*
 * Reports what happens to the player's avatars. `AvatarsController` calls it after the saved state
 * has changed. The analytics service is not owned and must outlive it.
 */
#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class AvatarsAnalyticsController final : public Service
{
public:
    explicit AvatarsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendAvatarObtained(const AvatarId& avatarId);
    void SendAvatarSelected(const AvatarId& avatarId);
    void SendAvatarsSeen();

private:
    IAnalyticsController& _analytics;
};
}

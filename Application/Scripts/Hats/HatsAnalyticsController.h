/*
 * Declares the service through which the hats code reports hats that were obtained, selected or
 * seen. It holds no state apart from the analytics controller it sends to.
 */
#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class HatsAnalyticsController final : public Service
{
public:
    explicit HatsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendHatObtained(const AvatarExtensionId& hatId);
    void SendHatSelected(const std::optional<AvatarExtensionId>& hatId);
    void SendHatsSeen();

private:
    IAnalyticsController& _analytics;
};
}

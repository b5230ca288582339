/*
 * Gives the code for wearable things one method for each analytics event, so that event names and
 * dimensions stay in one place. `AvatarExtensionsController` reports through it after a change has
 * gone to the save state.
 */
#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/BreadCrumb.h"

#include <string_view>

namespace Corvalenta::Application
{
class IAnalyticsController;

class AvatarExtensionsAnalyticsController final : public Service
{
public:
    explicit AvatarExtensionsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendAvatarExtensionObtained(std::string_view extensionType, const AvatarExtensionId& id);
    void AvatarExtensionPurchased(const Utils::BreadCrumb& source);
    /* An empty `id` means that the player took off what he wore of this kind. */
    void AvatarExtensionEquipped(std::string_view extensionType, const std::optional<AvatarExtensionId>& id);
    void ViewedInfoForPack(const std::string& title);

private:
    IAnalyticsController& _analytics;
};
}

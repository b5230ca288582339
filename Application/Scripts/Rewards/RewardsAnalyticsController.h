/*
 * Declares the service that reports claimed rewards. The methods of the interface each stand for
 * one kind of reward and pass on a fixed type name, so a new kind needs a method here and in the
 * interface.
 */
#pragma once

#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Engine/Services/Service.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IAnalyticsController;

class RewardsAnalyticsController final : public Service, public IRewardsAnalyticsController
{
public:
    explicit RewardsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendItemRewardClaimed(const ItemId& itemId) override;
    void SendHatRewardClaimed(const AvatarExtensionId& hatId) override;
    void SendPetRewardClaimed(const PetId& id) override;
    void SendPremiumCurrencyClaimed(int amount) override;
    void SendAvatarRewardClaimed(const AvatarId& id) override;
    void SendOutfitRewardClaimed(const AvatarExtensionId& id) override;
    void SendAvatarFaceRewardClaimed(const AvatarExtensionId& id) override;
    void SendBackAttachmentRewardClaimed(const AvatarExtensionId& id) override;

private:
    /* Expects `type` to be in lower case already, as only the id is converted. */
    void SendClaimed(const char* type, const std::optional<std::string>& id);

    /* Not owned; must outlive this service. */
    IAnalyticsController& _analytics;
};
}

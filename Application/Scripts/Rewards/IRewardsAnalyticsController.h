/*
 * Interface for reporting claimed rewards, with a separate method for each kind of thing.
 */
#pragma once

namespace Corvalenta::Application
{
struct AvatarExtensionId;
struct AvatarId;
struct ItemId;
struct PetId;

/* The destructor is protected and not virtual, so users hold references and cannot delete an
   implementation through this interface. */
class IRewardsAnalyticsController
{
public:
    virtual void SendItemRewardClaimed(const ItemId& itemId) = 0;
    virtual void SendHatRewardClaimed(const AvatarExtensionId& hatId) = 0;
    virtual void SendPetRewardClaimed(const PetId& id) = 0;
    /* Takes an amount instead of an id, since currency is counted and not identified. */
    virtual void SendPremiumCurrencyClaimed(int amount) = 0;
    virtual void SendAvatarRewardClaimed(const AvatarId& id) = 0;
    virtual void SendOutfitRewardClaimed(const AvatarExtensionId& id) = 0;
    virtual void SendAvatarFaceRewardClaimed(const AvatarExtensionId& id) = 0;
    virtual void SendBackAttachmentRewardClaimed(const AvatarExtensionId& id) = 0;

protected:
    ~IRewardsAnalyticsController() = default;
};
}

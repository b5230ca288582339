/*
 * Makes outfits claimable as rewards by filling in the templates that avatar extensions share.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"
#include "Application/Scripts/Outfits/IOutfitsController.h"
#include "Application/Scripts/Rewards/RewardTypes.h"

namespace Corvalenta::Application
{
/* Adds no members, but gives outfits a type of their own, by which their handler is told apart. */
class IOutfitRewardConfig : public IAvatarExtensionRewardConfig
{
};

class OutfitRewardConfig : public ExtensionRewardConfig<IOutfitRewardConfig, ExtensionKinds::Outfits>
{
public:
    void Fields(FieldVisitor& visit);
};

using OutfitRewardHandler =
    PlainExtensionRewardHandler<IOutfitRewardConfig, IOutfitsController,
                                &IRewardsAnalyticsController::SendOutfitRewardClaimed, RewardTypes::Outfit>;
}

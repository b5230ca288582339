/*
 * Defines the reward that gives a face: its config types, and a handler made from the template for
 * plain extensions.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"
#include "Application/Scripts/AvatarFaces/IAvatarFacesController.h"
#include "Application/Scripts/Rewards/RewardTypes.h"

namespace Corvalenta::Application
{
/* Adds no members, only a distinct type by which the handler's template and factory select face
   rewards. */
class IAvatarFaceRewardConfig : public IAvatarExtensionRewardConfig
{
};

class AvatarFaceRewardConfig : public ExtensionRewardConfig<IAvatarFaceRewardConfig, ExtensionKinds::Faces>
{
public:
    void Fields(FieldVisitor& visit);
};

using AvatarFaceRewardHandler =
    PlainExtensionRewardHandler<IAvatarFaceRewardConfig, IAvatarFacesController,
                                &IRewardsAnalyticsController::SendAvatarFaceRewardClaimed, RewardTypes::Face>;
}

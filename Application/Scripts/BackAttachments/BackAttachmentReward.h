/*
 * Defines the reward that gives a back attachment, almost wholly by filling in templates shared
 * with other extensions. The handler alias ties together the configuration, the controller, the
 * analytics call and the reward type.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"
#include "Application/Scripts/BackAttachments/IBackAttachmentsController.h"
#include "Application/Scripts/Rewards/RewardTypes.h"

namespace Corvalenta::Application
{
/* Adds no members; it gives this reward a type of its own. */
class IBackAttachmentRewardConfig : public IAvatarExtensionRewardConfig
{
};

class BackAttachmentRewardConfig : public ExtensionRewardConfig<IBackAttachmentRewardConfig, ExtensionKinds::Back>
{
public:
    void Fields(FieldVisitor& visit);
};

using BackAttachmentRewardHandler =
    PlainExtensionRewardHandler<IBackAttachmentRewardConfig, IBackAttachmentsController,
                                &IRewardsAnalyticsController::SendBackAttachmentRewardClaimed,
                                RewardTypes::BackAttachment>;
}

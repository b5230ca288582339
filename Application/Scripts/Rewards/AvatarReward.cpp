/*
 * Gives the player an avatar and presents it. `Give` adds it to the collection and reports it to
 * analytics, while `Present` only shows it and changes no ownership.
 */
#include "Application/Scripts/Rewards/AvatarReward.h"

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/ChestRewards/RewardsUI.h"
#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(AvatarRewardConfig, _avatarConfig)
REGISTER(AvatarRewardConfig)

void AvatarRewardHandler::Give(const IAvatarConfig& avatar)
{
    _avatars.AddAvatar(avatar.Id(), /*isNewAvatar=*/true);
    _analytics.SendAvatarRewardClaimed(avatar.Id());
}

Task<> AvatarRewardHandler::Present(const IAvatarConfig& avatar, CancellationToken ct)
{
    // The screen's handle is built from the model, so the model has to be loaded before the screen
    // can open.
    const Asset<Node> model = co_await avatar.Prefab().Load();
    co_await _ui.ShowUI(std::make_shared<RewardsUIHandle>(model, avatar.Name(), avatar.Description(),
                                                          /*isPremium=*/false, RewardTypes::Avatar),
                        ct);
}
}

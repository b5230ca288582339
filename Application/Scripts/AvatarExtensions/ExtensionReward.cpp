/*
 * Shows a wearable reward on the screen of rewards. The model is loaded first because the screen's
 * handle is built from it, and the task ends when `ShowUI` does.
 */
#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"

#include "Application/Scripts/ChestRewards/RewardsUI.h"
#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
Task<> ExtensionRewardHandler::Present(const IAvatarExtensionConfig& config, CancellationToken ct)
{
    const Asset<Node> model = co_await config.Prefab().Load();
    co_await _ui.ShowUI(
        std::make_shared<RewardsUIHandle>(model, config.Name(), config.Description(), /*isPremium=*/false, _rewardType),
        ct);
}
}

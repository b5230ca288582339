/*
 * Shows the model of a look in a view: it loads the configuration, then its prefab, and hands that
 * to the view. Rewards that are neither avatars nor wearable things leave the view untouched.
 */
#include "Application/Scripts/Rewards/RewardModel.h"

#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/UI/ModelView.h"

namespace Corvalenta::Application
{
namespace
{
// The key is taken by value because the coroutine may outlive the caller's arguments. `view` is
// only referred to and must last until the task ends.
template <class Config>
Task<> ShowModelOf(ModelView& view, AssetKey<Config> key, CancellationToken ct)
{
    const Asset<Config> config = co_await key.Load();
    // A configuration or model that fails to load ends the task quietly, without an error for the
    // caller.
    if (!config)
    {
        co_return;
    }
    if (const Asset<Node> model = co_await config->Prefab().Load())
    {
        model.KeepFor(ShowUIModel(view, Template<Node>{model}, /*isTeaser=*/false, /*isRewardWindow=*/false));
    }
}
}

Task<> ShowRewardModel(ModelView& view, const IRewardConfig& reward, CancellationToken ct)
{
    if (const auto* const extension = dynamic_cast<const IAvatarExtensionRewardConfig*>(&reward))
    {
        return ShowModelOf(view, extension->Config(), std::move(ct));
    }
    if (const auto* const avatar = dynamic_cast<const IAvatarRewardConfig*>(&reward))
    {
        return ShowModelOf(view, avatar->AvatarConfig(), std::move(ct));
    }
    return {};
}
}

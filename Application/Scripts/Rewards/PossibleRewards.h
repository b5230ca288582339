#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

#include <functional>
#include <string>
#include <vector>

// For whoever draws one of several rewards, and leaves out what the player cannot use.
namespace Corvalenta::Application
{
class IAvatarExtensionRewardConfig;
class ISaveStateController;

using RewardCheck = std::function<Task<bool>(const IRewardConfig& reward, CancellationToken ct)>;

// Those that load and pass the check, in their order. All are looked at at the same time.
Task<std::vector<Asset<IRewardConfig>>> LoadPossibleRewards(const std::vector<AssetKey<IRewardConfig>>& rewards,
                                                            RewardCheck isPossible, CancellationToken ct);

// Whether it is among what the player has of `kind`. False for one that cannot be loaded.
Task<bool> OwnsExtension(ISaveStateController& saveState, const IAvatarExtensionRewardConfig& reward, std::string kind,
                         CancellationToken ct);
}

/*
 * Names the config fields of chests and their reward pools.
 */
#include "Application/Scripts/Chest/ChestConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ChestRewardPoolConfig, Weight, Rewards)
FIELDS(ChestConfig, _rewardPools)
REGISTER(ChestConfig)
}

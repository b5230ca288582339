#include "Application/Scripts/Rewards/ChestReward.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ChestRewardConfig, _chestConfig)
REGISTER(ChestRewardConfig)
}

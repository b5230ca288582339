/*
 * Registers the config, with its list of rewards as a field.
 */
#include "Application/Scripts/RollableReward/RollableRewardConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(RollableRewardConfig, _rewards)
REGISTER(RollableRewardConfig)
}

/*
 * Registers the concrete reward configuration with the engine's field system.
 */
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(BoostTokensRewardConfig)
}

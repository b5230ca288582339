/*
 * Registers the config type of a gem reward with the engine.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(PremiumCurrencyRewardConfig)
}

/*
 * Lists the fields that are read from the boost pass configuration. A step's two rewards are
 * required, because their getters dereference them unchecked.
 */
#include "Application/Scripts/BoostPass/BoostPassConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(BoostPassRewardStepConfig, _requiredPoints, _isPremiumPlus, Required(_freeTierReward),
       Required(_premiumTierReward), _instantCompleteCost)

FIELDS(BoostPassRewardConfig, _rewardSteps)
REGISTER(BoostPassRewardConfig)

FIELDS(BoostPassConfig, _premiumProduct, _premiumPlusProduct, _premiumPlusUpgradeProduct, _rewardConfigs)
REGISTER(BoostPassConfig)
}

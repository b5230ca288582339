/*
 * Connects the weighted reward list and its entries to the field system.
 */
#include "Legacy/Scripts/Manager/GachaRewards.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
FIELDS(GachaReward, reward, chance)
FIELDS(GachaRewards, gRewards)
REGISTER(GachaRewards)
}

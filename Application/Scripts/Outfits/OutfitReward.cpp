/*
 * Ties the field name `_outfitConfig` to the `_config` of an outfit reward.
 */
#include "Application/Scripts/Outfits/OutfitReward.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
void OutfitRewardConfig::Fields(FieldVisitor& visit)
{
    visit("_outfitConfig", _config);
}
REGISTER(OutfitRewardConfig)
}

/*
 * Makes the field `Rewards` readable from content and registers its type.
 */
#include "Legacy/Scripts/Manager/RewardPallette.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
FIELDS(RewardPallette, Rewards)
REGISTER(RewardPallette)
}

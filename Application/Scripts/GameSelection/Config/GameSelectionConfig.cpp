/*
 * Lists the configuration's members for field visitors and registers the type. A new member has to
 * be added here too.
 */
#include "Application/Scripts/GameSelection/Config/GameSelectionConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(GameSelectionConfig, ForceToPromotedGameAfterStarPassLevel, UnlockGameSelectionAfterStarPassLevel,
       StartCrossPromotingGamesAfterStarPassLevel, CrossPromotingCooldown)
REGISTER(GameSelectionConfig)
}

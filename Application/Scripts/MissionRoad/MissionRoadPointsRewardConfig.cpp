/*
 * Registers the star reward's config type with the engine's field system.
 */
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(MissionRoadPointsRewardConfig)
}

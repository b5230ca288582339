/*
 * Keeps the ids of the game and its missions in one place, for the context and the controller to
 * pass on.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/Mission.h"

namespace Corvalenta::ZazerOrivuv::ZazerOrivuvConstants
{
inline const Application::GameId GAME_ID{"ZazerOrivuv"};
inline const Application::MissionTypeId COMPLETE_LEVELS_MISSION_ID{"complete-levels"};
inline const Application::MissionTypeId BREAK_BLOCKS_MISSION_ID{"break-blocks"};
}

/*
 * Holds the identifiers of this game and its missions, which the context and the controller use;
 * being `inline`, each is a single object in the whole program.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/Mission.h"

namespace Corvalenta::ZiruvAridi::ZiruvAridiConstants
{
inline const Application::GameId GAME_ID{"ZiruvAridi"};
inline const Application::MissionTypeId BE_FIRST_MISSION_ID{"be-first-in-slide"};
inline const Application::MissionTypeId KNOCK_OUT_MISSION_ID{"knock-out-enemies"};
inline const Application::MissionTypeId COMPLETE_LEVELS_MISSION_ID{"complete-levels"};
}

/*
 * Holds the ids and the title by which the application knows this game and its missions.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/Mission.h"

namespace Corvalenta::RiviRuzozu::RiviRuzozuConstants
{
inline const Application::GameId GAME_ID{"RiviRuzozu"};
inline constexpr const char* TITLE = "Lagoon Rescue";

/* `BookOutcome` advances this mission by 1 for each level won. */
inline const Application::MissionTypeId COMPLETE_LEVELS_MISSION_ID{"complete-levels"};
inline const Application::MissionTypeId COLLECT_WOOD_MISSION_ID{"collect-wood"};
inline const Application::MissionTypeId COLLECT_METAL_MISSION_ID{"collect-metal"};
inline const Application::MissionTypeId DESTROY_ENEMY_RAFT_MISSION_ID{"destroy-enemy-raft"};
}

/*
 * Holds the ids of the game and its missions and the names of its scenes and configuration, so
 * that the code that binds, loads and reports them uses the same text.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/Mission.h"

namespace Corvalenta::TownMerge
{
inline const Application::GameId GAME_ID{"townmerge"};
inline const Application::MissionTypeId MERGE_ITEM_MISSION_ID{"merge-item"};
inline const Application::MissionTypeId LEVEL_UP_BY_MERGE_MISSION_ID{"level-up-by-merge"};
inline const Application::MissionTypeId CREATE_HOUSE_MISSION_ID{"create-house"};

inline constexpr const char* INTRO_SCENE_NAME = "TownMerge Intro";
inline constexpr const char* MAIN_SCENE_NAME = "TownMerge Main";
inline constexpr const char* CONFIG_NAME = "TownMergeConfig";
}

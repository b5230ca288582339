/*
 * Holds the identifiers that separate parts of the game must spell alike: the game's id, its
 * mission ids and the keys for flying icons. GAME_ID is used both to identify the context and to
 * look up the save, so the two always agree.
 */
#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"

namespace Corvalenta::RaraDuvavad
{
inline constexpr const char* GAME_ID = "RaraDuvavad";

inline constexpr const char* EARN_COINS_MISSION_ID = "earn-coins";
inline constexpr const char* COMPLETE_LEVEL_MISSION_ID = "complete-level";
inline constexpr const char* BUILD_BUILDING_MISSION_ID = "build-building";
inline constexpr const char* CHOP_TREE_MISSION_ID = "chop-tree";

// Places on the overlay between which icons fly.
inline const Application::TweenedIconsTargetKey COINS_TARGET_KEY{"wc_coins"};
inline const Application::TweenedIconsSourceKey STRENGTH_POWER_UP_SOURCE_KEY{"wc_strength_power_up"};
inline const Application::TweenedIconsSourceKey SPEED_POWER_UP_SOURCE_KEY{"wc_speed_power_up"};
inline const Application::TweenedIconsSourceKey STARS_FROM_CHOPPING_SOURCE_KEY{"wc_stars_from_chopping"};
}

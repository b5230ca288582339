/*
 * Holds the values that the game's other code shares: the id under which it is registered and
 * saved, the keys of its icon sources, its mission ids and the length of a boost.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"

namespace Corvalenta::RoziRuriz
{
namespace RoziRurizConstants
{
inline const Application::GameId GAME_ID{"roziruriz"};
// "bf" is the short code of this game.
inline const Application::TweenedIconsSourceKey BOOSTSOURCE_KEY_A{"bf_boost_a"};
inline const Application::TweenedIconsSourceKey STARSOURCE_KEY{"bf_star"};
inline const Application::MissionTypeId MATCH_WON_MISSION_ID{"match_won"};
inline const Application::MissionTypeId OPPONENT_DEFEATED_MISSION_ID{"opponent_defeated"};
// Added to the countdown for one bought boost, on top of the time still left.
inline constexpr float BoostSeconds = 15;
}
}

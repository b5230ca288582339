#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"

namespace Corvalenta::RozIderuvu::RozIderuvuConstants
{
inline const Application::GameId GAME_ID{"rozideruvu"};
// Where icons begin their flight: tokens at the boost button, stars at the star that was collected. The boost is called
// "A" in several places, but this game has no other.
inline const Application::TweenedIconsSourceKey BOOSTSOURCE_KEY_A{"tc_boost_a"};
inline const Application::TweenedIconsSourceKey STARSOURCE_KEY{"tc_star"};
inline constexpr float BoostSeconds = 5; // boost for one token
}

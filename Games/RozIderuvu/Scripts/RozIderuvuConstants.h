#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"

namespace Corvalenta::RozIderuvu::RozIderuvuConstants
{
inline const Application::GameId GAME_ID{"rozideruvu"};
inline const Application::TweenedIconsSourceKey BOOSTSOURCE_KEY_A{"tc_boost_a"};
inline const Application::TweenedIconsSourceKey STARSOURCE_KEY{"tc_star"};
inline constexpr float BoostSeconds = 5; // boost for one token
}

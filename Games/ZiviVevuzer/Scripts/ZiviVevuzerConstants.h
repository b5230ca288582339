/*
 * Holds the id by which the application knows this game.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::ZiviVevuzer::ZiviVevuzerConstants
{
inline const Application::GameId GAME_ID{"zivivevuzer"};
}

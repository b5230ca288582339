/*
 * Defines the ID by which RiruRazadavContext names this game.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::RiruRazadav::RiruRazadavConstants
{
inline const Application::GameId GAME_ID{"RiruRazadav"};
}

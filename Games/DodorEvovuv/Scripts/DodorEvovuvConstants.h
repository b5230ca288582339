/*
 * Gives the game one id object, shared by all sources that include it.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::DodorEvovuv::DodorEvovuvConstants
{
inline const Application::GameId GAME_ID{"DodorEvovuv"};
}

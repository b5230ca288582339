#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <vector>

namespace Corvalenta::Application
{
class IGameUnlockingController;
}

namespace Corvalenta::GameHub
{
// The player's games that can stand in a room: all but the Game House itself.
std::vector<Application::GameId> GetUnlockedRoomGames(const Application::IGameUnlockingController& gameUnlocking);
}

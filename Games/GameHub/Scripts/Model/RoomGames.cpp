/*
 * Takes the list of unlocked games and drops the hub's own id from it, which leaves the others in
 * their order.
 */
#include "Games/GameHub/Scripts/Model/RoomGames.h"

#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

namespace Corvalenta::GameHub
{
std::vector<Application::GameId> GetUnlockedRoomGames(const Application::IGameUnlockingController& gameUnlocking)
{
    std::vector<Application::GameId> games = gameUnlocking.GetUnlockedGames();
    std::erase(games, GameHubGameId());
    return games;
}
}

/*
 * Takes the engine's start option as a game's id, and returns it only if the provider knows that
 * game, since a start may also name something else.
 */
#include "Application/Scripts/GameInitialization/RequestedGame.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Engine/Engine.h"

namespace Corvalenta::Application
{
std::optional<GameId> FindRequestedGame(const IGameInfoProvider& gameInfoProvider)
{
    const GameId id(Engine::Current().Options().Start);
    return gameInfoProvider.GetGameInfo(id) ? std::optional(id) : std::nullopt;
}
}

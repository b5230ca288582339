/*
 * Describes the order's field to the engine and builds an order out of a key. The builder leaves
 * the parsing to GamesOfKey and turns a list without games into an empty result, so that
 * LoadConfig goes on to the default asset.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"

#include "Application/Scripts/GameInitialization/RemoteKeys.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(GameUnlockOrderConfig, UnlockOrder)
REGISTER(GameUnlockOrderConfig)

std::optional<GameUnlockOrderConfig>
GameUnlockOrderBuilder::TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                         const IGameInfoProvider& gameInfoProvider)
{
    std::vector<GameId> games = GamesOfKey(key, gameInfoProvider, "GameUnlockOrderBuilder");
    return games.empty() ? std::nullopt : std::optional(GameUnlockOrderConfig{std::move(games)});
}
}

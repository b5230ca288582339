/*
 * Makes the list of promoted games readable as a configuration, answers whether a game is in it,
 * and can also build it from a key.
 */
#include "Application/Scripts/GameSelection/Config/PromotedGamesConfig.h"

#include "Application/Scripts/GameInitialization/RemoteKeys.h"
#include "Engine/Fields/Fields.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Application
{
FIELDS(PromotedGamesConfig, Games)
REGISTER(PromotedGamesConfig)

bool PromotedGamesConfig::Contains(const GameId& game) const
{
    return Utils::Contains(Games, game);
}

std::optional<PromotedGamesConfig>
PromotedGamesConfigBuilder::TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                             const IGameInfoProvider& gameInfoProvider)
{
    std::vector<GameId> games = GamesOfKey(key, gameInfoProvider, "PromotedGamesConfigBuilder");
    // A key without games gives no configuration at all, not an empty one, so `GameCatalog` can
    // fall back to the asset.
    return games.empty() ? std::nullopt : std::optional(PromotedGamesConfig{std::move(games)});
}
}

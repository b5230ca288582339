#include "Application/Scripts/GameSelection/Config/PromotedGamesConfig.h"

#include "Application/Scripts/GameInitialization/RemoteKeys.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(PromotedGamesConfig, Games)
REGISTER(PromotedGamesConfig)

bool PromotedGamesConfig::Contains(const GameId& game) const
{
    return std::ranges::count(Games, game) > 0;
}

std::optional<PromotedGamesConfig>
PromotedGamesConfigBuilder::TryBuildUnlockOrderConfigFromKey(std::string_view key, const IGameInfoProvider& gameInfoProvider)
{
    std::vector<GameId> games = GamesOfKey(key, gameInfoProvider, "PromotedGamesConfigBuilder");
    return games.empty() ? std::nullopt : std::optional(PromotedGamesConfig{std::move(games)});
}
}

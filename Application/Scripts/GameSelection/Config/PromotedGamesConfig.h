#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class IGameInfoProvider;

// The promoted games: once unlocked, they have a page of their own at the top of the list of games, and are suggested
// to players of other games.
struct PromotedGamesConfig
{
    std::vector<GameId> Games;

    bool Contains(const GameId& game) const;
    void Fields(FieldVisitor& visit);
};

namespace PromotedGamesConfigBuilder
{
// Reads the games from a key that lists their short codes, separated by hyphens. Empty if the key names no game.
std::optional<PromotedGamesConfig> TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                                    const IGameInfoProvider& gameInfoProvider);
}
}

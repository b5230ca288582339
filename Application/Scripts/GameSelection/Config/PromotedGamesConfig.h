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

// The games that are put forward: in the carousel, and to those who play others.
struct PromotedGamesConfig
{
    std::vector<GameId> Games;

    bool Contains(const GameId& game) const;
    void Fields(FieldVisitor& visit);
};

namespace PromotedGamesConfigBuilder
{
// From short codes between hyphens. Nothing where the key names no game.
std::optional<PromotedGamesConfig> TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                                    const IGameInfoProvider& gameInfoProvider);
}
}

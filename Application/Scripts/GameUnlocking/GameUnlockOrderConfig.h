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

struct GameUnlockOrderConfig
{
    // The games in the order in which they open. May contain games that do not exist.
    std::vector<GameId> UnlockOrder;

    void Fields(FieldVisitor& visit);
};

namespace GameUnlockOrderBuilder
{
// Reads an order from a key that lists the games' short codes, separated by hyphens. Empty if the key names no game.
std::optional<GameUnlockOrderConfig> TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                                      const IGameInfoProvider& gameInfoProvider);
}
}

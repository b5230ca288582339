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
    // The first game first. May name games that are not there.
    std::vector<GameId> UnlockOrder;

    void Fields(FieldVisitor& visit);
};

namespace GameUnlockOrderBuilder
{
// From short codes between hyphens. Nothing where the key names no game.
std::optional<GameUnlockOrderConfig> TryBuildUnlockOrderConfigFromKey(std::string_view key,
                                                                      const IGameInfoProvider& gameInfoProvider);
}
}

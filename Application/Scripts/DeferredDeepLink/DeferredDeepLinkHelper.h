#pragma once

#include <optional>
#include <string_view>

namespace Corvalenta::Application
{
class GameId;

// The game that a link such as "quellmoor://games/townmerge?ref=x" names. Links come from outside the program, so the
// id may be any text, and there may be no game with that id.
std::optional<GameId> TryParseGameIdFromDeepLink(std::string_view deepLink);
}

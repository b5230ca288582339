#pragma once

#include <optional>
#include <string_view>

namespace Corvalenta::Application
{
class GameId;

// The game that a link such as "quellmoor://games/townmerge?ref=x" is about. Links come from outside: the id may be any
// text, and no game may have it.
std::optional<GameId> TryParseGameIdFromDeepLink(std::string_view deepLink);
}

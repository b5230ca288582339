#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <string>
#include <string_view>
#include <vector>

// Functions for remote values that contain a list, such as "wc-sd-h" or "5-10-30".
namespace Corvalenta::Application
{
class IGameInfoProvider;

// Splits a key at its hyphens. The pieces are in lower case and without blanks at both ends, and may be empty. A blank
// key has no pieces, and is logged with the name of the `reader`.
std::vector<std::string> PiecesOfKey(std::string_view key, std::string_view reader);

// The games whose short codes are listed in `key`. Each game appears once: if two games have the same code, the first
// mention means the first game, and the second mention the other.
std::vector<GameId> GamesOfKey(std::string_view key, const IGameInfoProvider& games, std::string_view reader);
}

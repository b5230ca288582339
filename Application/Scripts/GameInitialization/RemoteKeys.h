#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

#include <string>
#include <string_view>
#include <vector>

// Remote values that describe a list, such as "wc-sd-h" or "5-10-30".
namespace Corvalenta::Application
{
class IGameInfoProvider;

// What stands between the hyphens, without the blanks around it and in lower case; empty pieces count. A blank key has
// none, which is logged in the name of `reader`.
std::vector<std::string> PiecesOfKey(std::string_view key, std::string_view reader);

// The games whose short codes the pieces are, each once: a code that comes again means the next game that has it.
std::vector<GameId> GamesOfKey(std::string_view key, const IGameInfoProvider& games, std::string_view reader);
}

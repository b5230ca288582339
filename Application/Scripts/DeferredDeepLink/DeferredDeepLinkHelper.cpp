/*
 * Finds a game's id in a link by searching for the games path anywhere in the text and reading on
 * until a character that cannot belong to an id.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkHelper.h"

#include "Application/Scripts/GameInitialization/GameId.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view GamesPath = "quellmoor://games/";

constexpr bool IsSpace(char c)
{
    return c == ' ' || (c >= '\t' && c <= '\r');
}
// Bytes of letters outside of ASCII also belong to the id in a link, although `GameId` ignores them.
constexpr bool IsPartOfId(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || IsSpace(c) ||
           static_cast<unsigned char>(c) >= 0x80;
}
}

std::optional<GameId> TryParseGameIdFromDeepLink(std::string_view deepLink)
{
    for (auto start = deepLink.find(GamesPath); start != deepLink.npos; start = deepLink.find(GamesPath, start + 1))
    {
        const std::string_view rest = deepLink.substr(start + GamesPath.size());
        const std::string id(rest.begin(), std::ranges::find_if_not(rest, IsPartOfId));
        if (!id.empty())
        {
            // An id of nothing but white space names no game, and ends the search.
            return std::ranges::all_of(id, IsSpace) ? std::nullopt : std::optional(GameId(id));
        }
    }
    return std::nullopt;
}
}

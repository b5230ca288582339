/*
 * Splits hyphenated text into normalized pieces and matches these with the short codes of games.
 * The resulting ids follow the order of the key, not that of the provider.
 */
#include "Application/Scripts/GameInitialization/RemoteKeys.h"

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/Texts.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Application
{
std::vector<std::string> PiecesOfKey(std::string_view key, std::string_view reader)
{
    std::vector<std::string> pieces;
    // Without this check, a key of blanks would give one empty piece instead of none.
    if (Utils::Trim(key).empty())
    {
        LogWarning("{}: key is null or whitespace", reader);
        return pieces;
    }
    // For example, "WC- sd--h" gives "wc", "sd", an empty piece and "h".
    for (const auto piece : std::views::split(key, '-'))
    {
        pieces.push_back(Utils::ToLower(Utils::Trim(std::string_view(piece))));
    }
    return pieces;
}

std::vector<GameId> GamesOfKey(std::string_view key, const IGameInfoProvider& games, std::string_view reader)
{
    std::vector<const IGameInfo*> unused = games.AllGameInfos();
    std::vector<GameId> named;
    for (const std::string& piece : PiecesOfKey(key, reader))
    {
        // Both sides are in lower case, so "WC" also finds "wc". A piece that matches no unused
        // game is dropped without a log entry.
        const auto game =
            std::ranges::find(unused, piece, [](const IGameInfo* info) { return Utils::ToLower(info->ShortCode()); });
        if (game != unused.end())
        {
            named.push_back((*game)->GetGameId());
            unused.erase(game);
        }
    }
    return named;
}
}

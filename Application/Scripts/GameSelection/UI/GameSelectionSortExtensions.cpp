/*
 * Orders games by one composite key that is compared part by part: a later part counts only when
 * all earlier ones are equal.
 */
#include "Application/Scripts/GameSelection/UI/GameSelectionSortExtensions.h"

#include "Utils/Options/Contains.h"
#include "Utils/Values/Texts.h"

#include <algorithm>
#include <tuple>

namespace Corvalenta::Application
{
std::vector<GameUnlockingInfo> GeneralSortByIdAvailabilityAndPlayerPreferences(std::vector<GameUnlockingInfo> gameList,
                                                                               const GameId& current,
                                                                               const GameId& viewed,
                                                                               const std::vector<GameId>& likedGames,
                                                                               bool includedViewedGame)
{
    // Drops the viewed game even if it is also the running one.
    std::erase_if(gameList, [&](const GameUnlockingInfo& game) { return !includedViewedGame && game.Id() == viewed; });
    // Flags are negated where true should come first: false is sorted before true.
    const auto key = [&](const GameUnlockingInfo& game)
    {
        // A missing unlock time counts as the earliest date, so a locked game without one precedes
        // a locked game that opens tomorrow. Titles are compared in lower case.
        return std::tuple(game.Id() != current, !game.IsUnlocked, game.UnlockTime.value_or(DateTime::MinValue),
                          !Utils::Contains(likedGames, game.Id()), !game.IsNew,
                          Utils::ToLower(game.GameInfo->DisplayName()));
    };
    // Games with equal keys keep the order in which they came in.
    std::ranges::stable_sort(gameList, {}, key);
    return gameList;
}
}

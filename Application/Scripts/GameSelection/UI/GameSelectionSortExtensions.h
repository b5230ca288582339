#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"

#include <vector>

namespace Corvalenta::Application
{
// Sorts games for a list: the running game first, then unlocked games, then locked ones in the order in which they
// open. Among equals, liked games come first, then new ones, then the order of their titles. The viewed game is left
// out unless `includedViewedGame` is true. No feature uses this order.
std::vector<GameUnlockingInfo> GeneralSortByIdAvailabilityAndPlayerPreferences(std::vector<GameUnlockingInfo> gameList,
                                                                               const GameId& current,
                                                                               const GameId& viewed,
                                                                               const std::vector<GameId>& likedGames,
                                                                               bool includedViewedGame);
}

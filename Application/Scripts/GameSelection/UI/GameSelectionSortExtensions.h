#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"

#include <vector>

namespace Corvalenta::Application
{
// The running game, then those that are open, then the others as they will open. Where that leaves a choice: liked
// ones, new ones, by title. The viewed game is left out unless it is to be included.
std::vector<GameUnlockingInfo> GeneralSortByIdAvailabilityAndPlayerPreferences(std::vector<GameUnlockingInfo> gameList,
                                                                               const GameId& current,
                                                                               const GameId& viewed,
                                                                               const std::vector<GameId>& likedGames,
                                                                               bool includedViewedGame);
}

#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"
#include "Utils/Values/BreadCrumb.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IHighlightController;
class ITimeController;

// The data that both the list of games and the page of a game need.
struct GameScreenData
{
    // The games in the order in which they are shown.
    std::vector<GameUnlockingInfo> GameList;
    // Passed back with every choice of the player, for analytics.
    Utils::BreadCrumb Source;
    ReadOnlyProperty<GameId> CurrentViewedGame;
    ReadOnlyProperty<std::vector<GameId>> LikedGames;
    ReadOnlyProperty<std::vector<GameId>> FavouriteGames;
    GameId CurrentPlayedGame;
    // If false, the player must choose a game.
    bool IsClosingAllowed = true;
    // If true, there is no short pause before `ForceGameSelection` takes effect. In spite of its name, this is set when
    // the viewed game is not the running one.
    bool IsFocussedOnCurrentGame = false;
    // The part of the game's page to which the page scrolls when it opens. The list of games ignores it.
    std::optional<std::string> FocussedGameFeatureId;
    // If set, the player can press nothing but "Play" on the game's page. No feature sets it.
    std::optional<GameId> ForceGameSelection;
    IHighlightController& HighlightController;
    ITimeController& TimeController;
};
}

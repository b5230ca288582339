#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"
#include "Utils/Values/BreadCrumb.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IHighlightController;
class ITimeController;

// What the carousel and a game's page are both told.
struct GameScreenData
{
    // In the order in which they are shown.
    std::vector<GameUnlockingInfo> GameList;
    // Handed back with every choice.
    Utils::BreadCrumb Source;
    ReadOnlyProperty<GameId> CurrentViewedGame;
    ReadOnlyProperty<std::vector<GameId>> LikedGames;
    ReadOnlyProperty<std::vector<GameId>> FavouriteGames;
    GameId CurrentPlayedGame;
    // Whether the player may leave without choosing.
    bool IsClosingAllowed = true;
    // A forced selection begins without its pause.
    bool IsFocussedOnCurrentGame = false;
    // The block of the page that is shown first.
    std::optional<std::string> FocussedGameFeatureId;
    // The page lets nothing be pressed but "Play".
    std::optional<GameId> ForceGameSelection;
    IHighlightController& HighlightController;
    ITimeController& TimeController;
};
}

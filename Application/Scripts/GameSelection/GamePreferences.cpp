/*
 * Flips the liked or favourite mark of a game. A toggle looks the game up in the published list,
 * sends the command that adds it to or removes it from the saved one, reports the change to
 * analytics, and at last reads the saved lists back into the properties. The properties are
 * therefore never edited in place.
 */
#include "Application/Scripts/GameSelection/GamePreferences.h"

#include "Application/Scripts/GameSelection/Analytics/IGameSelectionAnalyticsController.h"
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Application
{
void GamePreferences::ToggleLiked(const GameId& game)
{
    if (Utils::Contains(_likedGames.Get(), game))
    {
        _saveState.ModifyState(RemoveGameAsLikedGameCommand{game});
        _analytics.SendGameUnliked(game);
    }
    else
    {
        _saveState.ModifyState(MarkGameAsLikedGameCommand{game});
        _analytics.SendGameLiked(game);
    }
    ReadSavedLists();
}

void GamePreferences::ToggleFavourite(const GameId& game)
{
    if (Utils::Contains(_favouriteGames.Get(), game))
    {
        _saveState.ModifyState(RemoveGameAsFavouriteGameCommand{game});
        _analytics.SendGameUnfavourited(game);
    }
    else
    {
        _saveState.ModifyState(MarkGameAsFavouriteGameCommand{game});
        _analytics.SendGameFavourited(game);
    }
    ReadSavedLists();
}

// Copies both lists, whichever was toggled. The saved entries are strings, so the range
// constructors of the vectors build a `GameId` from each, in the saved order.
void GamePreferences::ReadSavedLists()
{
    const GameSelectionSaveState& record = *_saveState.GetCurrentState().GameSelectionSaveState;
    _likedGames = std::vector<GameId>(record.LikedGames->begin(), record.LikedGames->end());
    _favouriteGames = std::vector<GameId>(record.FavouriteGames->begin(), record.FavouriteGames->end());
}
}

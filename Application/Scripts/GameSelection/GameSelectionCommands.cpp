/*
 * Carries out the changes to the saved record of the game selection. The four commands for liked
 * and favourite games share two helpers, which keep a list free of duplicates and in the order of
 * marking. A command that names a game returns false if it left the record as it was; the two
 * tutorial commands only set a flag and return nothing.
 */
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"

#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Engine/Core/Log.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Appends at the end, so a game that is removed and marked again moves to the back: from a, b, c,
// removing b and adding it again gives a, c, b.
bool Add(const GameId& game, std::vector<std::string>& list, const char* listName)
{
    if (!game.Value())
    {
        return false;
    }
    if (Utils::Contains(list, game.ToString()))
    {
        LogWarning("Game with id {} is already in the {} list.", game.ToString(), listName);
        return false;
    }
    list.push_back(game.ToString());
    return true;
}

bool Remove(const GameId& game, std::vector<std::string>& list, const char* listName)
{
    if (!game.Value())
    {
        return false;
    }
    const auto entry = std::ranges::find(list, game.ToString());
    if (entry == list.end())
    {
        LogWarning("Game with id {} is not in the {} list.", game.ToString(), listName);
        return false;
    }
    // Erasing one entry is enough, because `Add` lets no game in twice.
    list.erase(entry);
    return true;
}
}

bool MarkGameAsFavouriteGameCommand::Execute(GameSelectionSaveState& record) const
{
    return Add(Game, record.FavouriteGames.Edit(), "favourite games");
}

bool RemoveGameAsFavouriteGameCommand::Execute(GameSelectionSaveState& record) const
{
    return Remove(Game, record.FavouriteGames.Edit(), "favourite games");
}

bool MarkGameAsLikedGameCommand::Execute(GameSelectionSaveState& record) const
{
    return Add(Game, record.LikedGames.Edit(), "liked games");
}

bool RemoveGameAsLikedGameCommand::Execute(GameSelectionSaveState& record) const
{
    return Remove(Game, record.LikedGames.Edit(), "liked games");
}

void SetHasSeenForcedSecondGameTutorialCommand::Execute(GameSelectionSaveState& record) const
{
    record.HasSeenForcedSecondGameTutorial = true;
}

void SetHasSeenGameSelectionTutorialCommand::Execute(GameSelectionSaveState& record) const
{
    record.HasSeenGameSelectionTutorial = true;
}

bool SetLastSeenCrossPromotionTimeCommand::Execute(GameSelectionSaveState& record) const
{
    if (!Game.Value())
    {
        return false;
    }
    // The time is overwritten, while the set of games only grows. Inserting a game that is already
    // in the set changes nothing there, but the time still moves on.
    record.LastGameCrossPromotionTime = Time;
    record.LastCrossPromotedGames.Edit().insert(Game.ToString());
    return true;
}
}

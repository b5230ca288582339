/*
 * Adds a game's id to the visited games in the save state, keeping the order of first visits.
 */
#include "Application/Scripts/GameSelection/SetGameVisitedCommand.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Application
{
void SetGameVisitedCommand::Execute(ApplicationSaveState& state) const
{
    auto& games = state.VisitedGames.Edit();
    // Empty ids are not stored, and a second visit changes nothing.
    if (!Game.ToString().empty() && !Utils::Contains(games, Game.ToString()))
    {
        games.push_back(Game.ToString());
    }
}
}

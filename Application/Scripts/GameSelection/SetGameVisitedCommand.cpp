#include "Application/Scripts/GameSelection/SetGameVisitedCommand.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <algorithm>

namespace Corvalenta::Application
{
void SetGameVisitedCommand::Execute(ApplicationSaveState& state) const
{
    auto& games = state.VisitedGames.Edit();
    if (!Game.ToString().empty() && std::ranges::count(games, Game.ToString()) == 0)
    {
        games.push_back(Game.ToString());
    }
}
}

/*
 * Collects the missions of all games into one list whose order matters, as the simulation takes
 * the first entry for the first game. The entries point into assets that `Get` keeps loaded, so
 * they live as long as this object.
 */
#include "Benchmarks/Pace/Economy.h"

#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Engine/Session.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Benchmarks
{
using namespace Application;

Economy::Economy()
{
    std::vector<GameId> games = Get<GameUnlockOrderConfig>("Application/GameUnlockOrderConfig").UnlockOrder;
    // A game that is not listed opens last.
    for (const std::string& name : FindStarts())
    {
        const GameId game{name};
        // Starts without a mission list are passed over, because `AddMissions` loads a list for
        // each game.
        if (!Utils::Contains(games, game) &&
            !Assets::Current().FindKeys({MissionListConfig::Key, game.ToString()}).empty())
        {
            games.push_back(game);
        }
    }
    for (const GameId& game : games)
    {
        AddMissions(game);
    }
    AddMissions(std::nullopt);
}

void Economy::AddMissions(const std::optional<GameId>& game)
{
    const std::string label = game ? game->ToString() : MissionConfigId::NoGame;
    int index = 0;
    for (const MissionConfig& mission : Get<MissionListConfig>({MissionListConfig::Key, label}).MissionConfigs())
    {
        // The index counts within one list and begins at 0 for each game, so an id needs both
        // parts.
        _missions.push_back({{index++, game}, &mission});
    }
}
}

#include "Benchmarks/Pace/Economy.h"

#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"

namespace Corvalenta::Benchmarks
{
using namespace Application;

Economy::Economy()
{
    for (const GameId& game : Get<GameUnlockOrderConfig>("Application/GameUnlockOrderConfig").UnlockOrder)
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
        _missions.push_back({{index++, game}, &mission});
    }
}
}

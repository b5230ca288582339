#pragma once

#include "Application/Scripts/MissionSystem/MissionCandidate.h"
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"

#include <map>
#include <string>

namespace Corvalenta::Benchmarks
{
// The shipped content, for calculations. It runs an engine of its own, so no other may be running.
class Economy
{
public:
    Economy();

    // The missions of all games, in the order in which the games open, then those that belong to no game.
    const Application::MissionCandidates& Missions() const { return _missions; }

    // Loads each asset only once. The result stays valid as long as this object.
    template <class T>
    const T& Get(const AssetQuery& query)
    {
        const auto [kept, isNew] = _loaded.try_emplace(query.Names);
        if (isNew)
        {
            kept->second = Assets::Current().Load(query);
            _engine.RunFrame();
        }
        return *Asset<T>{kept->second};
    }

private:
    void AddMissions(const std::optional<Application::GameId>& game);

    Engine _engine;
    std::map<std::vector<std::string>, AssetHandle> _loaded;
    Application::MissionCandidates _missions;
};
}

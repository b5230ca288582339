#include "Application/Scripts/GameInitialization/GameManifest.h"

#include "Engine/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(ApplicationManifestConfig, GameContexts)
REGISTER(ApplicationManifestConfig)

Task<GameManifest> GameManifest::Load(ApplicationManifestConfig config, CancellationToken ct)
{
    const Assets& assets = Assets::Current();
    std::erase_if(config.GameContexts, [&](const std::string& key) { return assets.FindKeys(key).empty(); });

    GameManifest manifest;
    std::vector<Asset<GameContext>> loads;
    for (const std::string& key : config.GameContexts)
    {
        loads.push_back(Assets::Current().Load<GameContext>(key));
    }
    for (const Asset<GameContext>& load : loads)
    {
        if (const auto context = co_await load)
        {
            manifest._gameContexts.emplace_back(context);
        }
    }
    co_return manifest;
}

const IGameInfo* GameManifest::GetGameInfo(const GameId& id) const
{
    const auto game =
        std::ranges::find_if(_gameContexts, [&](const auto& context) { return context->GetGameId() == id; });
    return game != _gameContexts.end() ? &**game : nullptr;
}

std::vector<const IGameInfo*> GameManifest::AllGameInfos() const
{
    std::vector<const IGameInfo*> infos;
    for (const auto& context : _gameContexts)
    {
        infos.push_back(&*context);
    }
    return infos;
}
}

/*
 * Builds the list of games from the configured keys and the names of the starts, and then answers
 * lookups from that list. `Load` checks that each key exists, begins the loads, and awaits them in
 * the order of the keys, so the configured order holds whichever load finishes first. The lookups
 * return pointers to what the manifest's templates hold.
 */
#include "Application/Scripts/GameInitialization/GameManifest.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Session.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(ApplicationManifestConfig, _gameContexts)
REGISTER(ApplicationManifestConfig)

namespace
{
// The keys of all games' templates: first those that `config` lists, then the others. Some keys have no template,
// because `FindStarts` also names scenes.
std::vector<std::string> FindContexts(const ApplicationManifestConfig& config)
{
    std::vector<std::string> keys = config.GameContexts();
    for (const std::string& name : FindStarts())
    {
        // A start named "Home" gives the key "Home/Context". It is skipped if it is in the list
        // already, so that a configured game keeps its place and is not added again.
        if (const std::string key = name + "/Context"; !Utils::Contains(keys, key))
        {
            keys.push_back(key);
        }
    }
    return keys;
}
}

Task<GameManifest> GameManifest::Load(const ApplicationManifestConfig& config, CancellationToken ct)
{
    // All loads begin before the first one is awaited.
    std::vector<Asset<GameContext>> loads;
    for (const std::string& key : FindContexts(config))
    {
        if (!Assets::Current().FindKeys(key).empty())
        {
            loads.push_back(Assets::Current().Load<GameContext>(key));
        }
    }

    GameManifest manifest;
    for (const Asset<GameContext>& load : loads)
    {
        // An empty result leaves the game out, which is why the lookups below dereference the
        // entries without a check.
        if (const auto context = co_await load)
        {
            manifest._gameContexts.emplace_back(context);
        }
    }
    co_return manifest;
}

const IGameInfo* GameManifest::GetGameInfo(const GameId& id) const
{
    // An id without text finds no game here, because it equals no other id.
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

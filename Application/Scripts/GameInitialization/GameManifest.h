#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Engine/Content/Template.h"

namespace Corvalenta::Application
{
// The order of the games in `GameManifest`, as a list of the keys of their templates. Games that are not listed come
// last. The order in which games open is another one: `GameUnlockOrderConfig`.
// The keys are texts and no references to assets, so that one missing or broken game does not prevent the others from
// starting.
class ApplicationManifestConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<std::string>& GameContexts() const { return _gameContexts; }

private:
    std::vector<std::string> _gameContexts;
};

// All games that could be loaded.
class GameManifest final : public IGameInfoProvider
{
public:
    static Task<GameManifest> Load(const ApplicationManifestConfig& config, CancellationToken ct);

    const std::vector<Template<GameContext>>& GameContexts() const { return _gameContexts; }
    const IGameInfo* GetGameInfo(const GameId& id) const override;
    std::vector<const IGameInfo*> AllGameInfos() const override;

private:
    std::vector<Template<GameContext>> _gameContexts;
};
}

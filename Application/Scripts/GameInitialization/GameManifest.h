#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Engine/Content/Template.h"

namespace Corvalenta::Application
{
// The order of the shell's games, by the keys of their templates; one that is not listed comes after them. Texts and no
// references, because a game that is missing or broken must keep nobody else from starting.
class ApplicationManifestConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<std::string>& GameContexts() const { return _gameContexts; }

private:
    std::vector<std::string> _gameContexts;
};

// The games that are there.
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

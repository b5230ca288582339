#pragma once

#include <vector>

namespace Corvalenta::Application
{
class GameId;
class IGameInfo;

class IGameInfoProvider
{
public:
    // Null if there is no such game.
    virtual const IGameInfo* GetGameInfo(const GameId& id) const = 0;
    virtual std::vector<const IGameInfo*> AllGameInfos() const = 0;

protected:
    ~IGameInfoProvider() = default;
};
}

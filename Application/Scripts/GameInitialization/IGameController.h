#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class GameId;

// What every game binds in its own container.
class IGameController
{
public:
    // Returns the game to be run next; the game's own id begins it anew.
    virtual Task<GameId> Run(CancellationToken ct) = 0;

protected:
    ~IGameController() = default;
};
}

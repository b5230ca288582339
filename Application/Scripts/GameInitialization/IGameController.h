#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class GameId;

// The interface that every game implements and binds in its own container.
class IGameController
{
public:
    // Runs the game until it ends, and returns the game to run next. If that is the game's own id, it starts anew.
    virtual Task<GameId> Run(CancellationToken ct) = 0;

protected:
    ~IGameController() = default;
};
}

/*
 * Declares the asynchronous call that shares a game, given its id.
 */
#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class GameId;

class IShareController
{
public:
    virtual Task<> ShareGame(GameId id, CancellationToken ct) = 0;

protected:
    ~IShareController() = default;
};
}

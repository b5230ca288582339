#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IGameLeaderboardsController
{
public:
    // Updates the opponents' lead for the time since the last start of the application.
    virtual Task<> Setup(CancellationToken ct) = 0;

protected:
    ~IGameLeaderboardsController() = default;
};
}

#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// Asks players who like the game to rate it in the store.
class IAppRatingFlowController
{
public:
    virtual Task<> Setup(CancellationToken ct) = 0;
    // Asks the player for a rating if the time for it has come.
    virtual Task<> TryShowAppRatingFlow(CancellationToken ct) = 0;

protected:
    ~IAppRatingFlowController() = default;
};
}

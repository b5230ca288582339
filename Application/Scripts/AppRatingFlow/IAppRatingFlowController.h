#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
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

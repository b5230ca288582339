#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// Guests, who queue at the desk, take a seat in a room with a game, and leave. In the player's own house they pay for
// it.
class IVisitorController
{
public:
    // Until `ct` ends, which it does before the house and its scene.
    virtual Task<> RunVisitorLoop(HouseState& house, CancellationToken ct) = 0;
    // The screen stays until `ct` ends.
    virtual Task<> OpenCalloutUIAndWaitUntilShown(CancellationToken ct) = 0;

protected:
    ~IVisitorController() = default;
};
}

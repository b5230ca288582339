#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// The guests. They queue at the desk, take a seat in a room with a game, and leave. In the player's own house they pay
// for their seat.
class IVisitorController
{
public:
    // Runs until `ct` ends, which must be before the house and its scene do.
    virtual Task<> RunVisitorLoop(HouseState& house, CancellationToken ct) = 0;
    // The screen shows what the guests say. It stays open until `ct` ends.
    virtual Task<> OpenCalloutUIAndWaitUntilShown(CancellationToken ct) = 0;

protected:
    ~IVisitorController() = default;
};
}

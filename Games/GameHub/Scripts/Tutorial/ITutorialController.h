#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// Leads a new player from the first chest to the second game. Each step looks at the saved flags and the house to see
// whether it is due. A step that cannot be completed now is skipped.
class ITutorialController
{
public:
    // True in both of the tutorial's lessons about chests. No room can be bought meanwhile.
    virtual bool IsInFirstChestTutorial() const = 0;
    // Must be called once for each house that is shown, with a token that ends when the house is left. Returns when no
    // step is left, or when the player has asked to play a game.
    virtual Task<> TryShowTutorialsOnEntry(const HouseState& house, IGameHubEngine& engine, CancellationToken ct) = 0;

protected:
    ~ITutorialController() = default;
};
}

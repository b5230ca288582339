#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// Leads a new player from his first chest to his second game. Every step decides from the saved flags and the house
// whether it is due, and one that cannot be finished now is left out.
class ITutorialController
{
public:
    // No room can be bought meanwhile.
    virtual bool IsInFirstChestTutorial() const = 0;
    // Once in each run, with its token. Done when no step is left, or the player has asked to play.
    virtual Task<> TryShowTutorialsOnEntry(const HouseState& house, IGameHubEngine& engine, CancellationToken ct) = 0;

protected:
    ~ITutorialController() = default;
};
}

#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"

namespace Corvalenta::GameHub
{
class IGameHubChestsOpenCallbackHandler
{
public:
    // After every attempt to open a chest, whatever came of it.
    virtual Task<> HandleAfterChestOpen(CancellationToken ct) = 0;

protected:
    ~IGameHubChestsOpenCallbackHandler() = default;
};

// Shows the chests of the unlock slots on the house's stands, slot i on stand i. Slots beyond the stands never appear.
// Tokens are those of the run.
class IGameHubChestsController
{
public:
    // Whether a slot that has a stand holds a chest, seen or not.
    virtual bool HasAnySpawnedChests() const = 0;

    // Chests that the player has seen are there at once.
    virtual void SetupAfterSceneLoad(IGameHubEngine& engine, CancellationToken ct) = 0;
    // For good; one that is registered twice is called twice.
    virtual void RegisterChestOpenCallbackHandler(IGameHubChestsOpenCallbackHandler& handler) = 0;
    virtual Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) = 0;
    // The others strike down, one in a second.
    virtual Task<> TrySpawnPendingChests(CancellationToken ct) = 0;

    // The player selects a chest by standing at it.
    virtual Task<> WaitUntilAnyChestIsSelected(CancellationToken ct) = 0;
    // Has him open the first chest, if that is free: twice in his life, of which the first may have been at home.
    virtual Task<> TryShowFirstChestTutorial(CancellationToken ct) = 0;

protected:
    ~IGameHubChestsController() = default;
};
}

#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"

namespace Corvalenta::GameHub
{
class IGameHubChestsOpenCallbackHandler
{
public:
    // Called after every attempt to open a chest, successful or not, unless an exception has ended it.
    virtual Task<> HandleAfterChestOpen(CancellationToken ct) = 0;

protected:
    ~IGameHubChestsOpenCallbackHandler() = default;
};

// Shows the chests of the unlock slots on the house's stands: slot i on stand i. Chests in slots without a stand are
// never shown. All tokens must end when the house is left.
class IGameHubChestsController
{
public:
    // True if any slot with a stand has a chest, even one that the player has not seen yet.
    virtual bool HasAnySpawnedChests() const = 0;

    // Chests that the player has seen before appear at once. The others wait for `TrySpawnPendingChests`.
    virtual void SetupAfterSceneLoad(IGameHubEngine& engine, CancellationToken ct) = 0;
    // The handler stays registered, and is called once for each registration.
    virtual void RegisterChestOpenCallbackHandler(IGameHubChestsOpenCallbackHandler& handler) = 0;
    virtual Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) = 0;
    // Shows the chests that the player has not seen yet, one each second.
    virtual Task<> TrySpawnPendingChests(CancellationToken ct) = 0;

    // Returns when the player stands at a chest, which selects it.
    virtual Task<> WaitUntilAnyChestIsSelected(CancellationToken ct) = 0;
    // Makes the player open the first chest if that is free. Each player gets this lesson twice. The first time may
    // have been in the game Home.
    virtual Task<> TryShowFirstChestTutorial(CancellationToken ct) = 0;

protected:
    ~IGameHubChestsController() = default;
};
}

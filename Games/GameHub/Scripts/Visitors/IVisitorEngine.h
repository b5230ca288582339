#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"

namespace Corvalenta::Application
{
class ICharacterVisuals;
class IHapticsController;
}

namespace Corvalenta::GameHub
{
class VisitorSeatBehaviour;

// The guests in the scene; a root of "GameHub/House". Requests for a visitor who has not been spawned do nothing.
class IVisitorEngine
{
public:
    virtual const ReadOnlyProperty<bool>& IsPlayerInCurrencyStackRange() const = 0;
    virtual void SetupInitialCurrencyStack(int initialAmount) = 0;

    // The caller dresses what it gets.
    virtual Application::ICharacterVisuals& SpawnVisitorAtEntrance(const VisitorState& visitor) = 0;
    // Done when he is the first in line and stands at the desk. He stays in the queue.
    virtual Task<> QueueUpVisitorAtDeskUntilReadyForRoomAssignment(const VisitorState& visitor,
                                                                   CancellationToken ct) = 0;
    // Only for the first in line, who leaves the queue.
    virtual Task<> MoveVisitorToSeat(const VisitorState& visitor, VisitorSeatBehaviour& seat, CancellationToken ct) = 0;
    virtual Task<> MoveVisitorToExitAndDeSpawn(const VisitorState& visitor, CancellationToken ct) = 0;
    // Null in a room that is locked or full.
    virtual VisitorSeatBehaviour* GetFreeSeatInRoom(const RoomState& room) const = 0;

    // These only show coins: from the visitor onto the pile, and from there to the target.
    virtual void AddCurrencyToVisitorBank(const VisitorState& visitor, int amount) = 0;
    virtual void CollectCurrencyFromVisitorBank(Node& target, Application::IHapticsController& haptics) = 0;

protected:
    ~IVisitorEngine() = default;
};
}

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

// The guests' figures in the scene; a root of "GameHub/House". Calls for a visitor without a figure do nothing.
class IVisitorEngine
{
public:
    virtual const ReadOnlyProperty<bool>& IsPlayerInCurrencyStackRange() const = 0;
    virtual void SetupInitialCurrencyStack(int initialAmount) = 0;

    // The figure is invisible until the caller has given it an avatar.
    virtual Application::ICharacterVisuals& SpawnVisitorAtEntrance(const VisitorState& visitor) = 0;
    // Returns when the visitor is first in line and stands at the desk. He stays in the queue until
    // `MoveVisitorToSeat`.
    virtual Task<> QueueUpVisitorAtDeskUntilReadyForRoomAssignment(const VisitorState& visitor,
                                                                   CancellationToken ct) = 0;
    // Does nothing unless the visitor is first in line. He leaves the queue.
    virtual Task<> MoveVisitorToSeat(const VisitorState& visitor, VisitorSeatBehaviour& seat, CancellationToken ct) = 0;
    virtual Task<> MoveVisitorToExitAndDeSpawn(const VisitorState& visitor, CancellationToken ct) = 0;
    // Null if the room is locked or full.
    virtual VisitorSeatBehaviour* GetFreeSeatInRoom(const RoomState& room) const = 0;

    // `AddCurrencyToVisitorBank` lets coins fly from the visitor onto the pile, `CollectCurrencyFromVisitorBank` from
    // the pile to `target`. Both only show coins, and change no amounts.
    virtual void AddCurrencyToVisitorBank(const VisitorState& visitor, int amount) = 0;
    virtual void CollectCurrencyFromVisitorBank(Node& target, Application::IHapticsController& haptics) = 0;

protected:
    ~IVisitorEngine() = default;
};
}

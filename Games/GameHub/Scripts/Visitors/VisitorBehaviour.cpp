/*
 * Moves guests through the house: along the queue, to a destination, and into a seat. The
 * navigation agent does the walking, and short tweens finish the last bit that it leaves. A seat
 * keeps track of its guest but leaves the movement to the figure.
 */
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"

#include "Engine/Math/Quaternion.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Sequence.h"

#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
// The navigation agent stops a little before its destination. The last bit of the way takes this long, and so does the
// turn into a seat.
constexpr double SettleSeconds = 0.3;
}

COMPONENT(VisitorBehaviour, Component, _visuals, _agent)
COMPONENT(VisitorSeatBehaviour, Component, _visitorSlotTransform)
COMPONENT(VisitorDeskBehaviour, Component, _queueStartLocation, _queueOffsetPerVisitor)

Task<> VisitorBehaviour::MoveTo(Vector3 destination, CancellationToken ct)
{
    // An earlier `MoveToAndSit` may have left the agent disabled.
    _agent->SetEnabled(true);
    _agent->SetDestination(destination);
    // Gives the agent a frame to take in the new destination before its remaining distance is
    // read.
    co_await NextFrame();
    if (HasArrived())
    {
        co_return;
    }

    _visuals->AnimStopSitting();
    _visuals->AnimMove();
    co_await WaitUntil([this] { return HasArrived(); });
    // The qualified name selects the tween function; inside this class a plain `MoveTo` would find
    // the member.
    co_await Corvalenta::MoveTo(*this, destination, SettleSeconds);
    _visuals->AnimStopMove();
}

Task<> VisitorBehaviour::MoveToAndSit(Pose seat, CancellationToken ct)
{
    co_await MoveTo(seat.Position, ct);
    // The agent must not steer the figure while the tweens place it on the seat.
    _agent->SetEnabled(false);
    _visuals->AnimStartSitting();

    // Moves to the exact position again because `MoveTo` returns early, without its final tween,
    // if the figure was already within stopping distance.
    Sequence sitting(*this);
    sitting.Append(Corvalenta::MoveTo(*this, seat.Position, SettleSeconds))
        .Join(RotateTo(*this, ToEuler(seat.Rotation), SettleSeconds));
    co_await sitting;
}

Task<> VisitorSeatBehaviour::MoveAndSeatVisitor(VisitorBehaviour& visitor, CancellationToken ct) const
{
    return visitor.MoveToAndSit(_visitorSlotTransform->WorldPose(), std::move(ct));
}

void VisitorSeatBehaviour::ReleaseVisitor()
{
    _assignedVisitor = nullptr;
    _hasVisitorSitting.Set(false);
}

Vector3 VisitorDeskBehaviour::GetQueuePosition(int index) const
{
    // Index 0 stands at the start. With an offset of (0, 0, 2), index 3 stands 6 units further
    // along z.
    return _queueStartLocation->Position() + _queueOffsetPerVisitor * static_cast<float>(index);
}
}

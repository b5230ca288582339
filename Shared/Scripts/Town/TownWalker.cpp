/*
 * Moves a villager either by its navigation agent or by tweens of its position, for which the
 * agent is disabled. `StepOut` starts with a tween and enables the agent at the end, so it has to
 * come before a walk: `Move` and `GoToRandomPoint` return at once while the agent is off the
 * surface. `Move` chooses between a walk and `Jump`, and each of them drives the matching animator
 * parameter.
 */
#include "Shared/Scripts/Town/TownWalker.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Utils/Scope.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr int PointAttempts = 30;
constexpr float LongestWayToSurface = 1; // from a random place to the navigation surface
constexpr int FramesOfShortestWalk = 2;  // even if the villager is there already
constexpr float PosingYaw = -260;        // degrees; half towards the camera
constexpr float JumpHeight = 1;
constexpr double JumpSeconds = 0.5;
constexpr double SecondsAfterJump = 0.55;
}

COMPONENT(TownWalker, Component, _agent, _animator, _range, _growSeconds)

std::optional<Vector3> FindRandomWalkablePoint(Vector3 center, float range, Random& random)
{
    for (int attempt = 0; attempt < PointAttempts; ++attempt)
    {
        // The sphere reaches `range` and the surface may be 1 further, so a range of 5 can give a
        // point up to 6 away.
        if (const auto point = NearestWalkablePoint(center + random.InSphere() * range, LongestWayToSurface))
        {
            return point;
        }
    }
    return std::nullopt;
}

Task<> TownWalker::StepOut(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct)
{
    if (lookAtNextPos)
    {
        Face(nextPos);
    }
    _animator->SetFlag("Moving", true);
    // Not awaited, so the villager grows while it already walks.
    ScaleTo(GetNode(), 1, _growSeconds).From(0);
    co_await MoveTo(GetNode(), nextPos, 1);
    _animator->SetFlag("Moving", false);
    _agent->SetEnabled(true);
}

Task<bool> TownWalker::CheckIfOnNavmesh(CancellationToken ct)
{
    for (int look = 0; look < 2; ++look)
    {
        // The looks come 0.3 and 0.6 seconds after the call, which gives a freshly enabled agent
        // time to find the surface.
        co_await Delay(0.3);
        if (_agent->IsOnSurface())
        {
            co_return true;
        }
    }
    LogInfo("Villager not on navmesh, removing");
    co_return false;
}

Task<> TownWalker::Move(Vector3 point, float stoppingDistance, CancellationToken ct)
{
    if (!_agent->IsOnSurface())
    {
        co_return;
    }
    _agent->SetDestination(point);
    if (_agent->IsPathPartial())
    {
        co_await Jump(point, ct);
        co_await Delay(SecondsAfterJump);
        co_return;
    }
    _animator->SetFlag("Moving", true);
    co_await Frames(FramesOfShortestWalk);
    // A lost surface also ends the wait, as the distance might then never shrink.
    co_await WaitUntil([&] { return !_agent->IsOnSurface() || _agent->RemainingDistance() <= stoppingDistance; });
    _agent->ClearPath();
    _animator->SetFlag("Moving", false);
}

Task<> TownWalker::Jump(Vector3 point, CancellationToken ct)
{
    // An enabled agent would pull the villager back to the ground.
    _agent->SetEnabled(false);
    // Runs however the coroutine ends, so a jump that is cut off does not leave the agent
    // disabled. It holds its own reference instead of `this`, as the villager may be gone by then.
    const Utils::Scope landing{[agent = _agent]
                               {
                                   if (agent)
                                   {
                                       agent->SetEnabled(true);
                                   }
                               }};
    Face(point);
    _animator->SetTrigger("Jump");
    co_await JumpTo(GetNode(), point, JumpHeight, JumpSeconds);
}

Task<> TownWalker::GoToRandomPoint(CancellationToken ct)
{
    if (!_agent->IsOnSurface())
    {
        co_return;
    }
    if (const auto point = FindRandomWalkablePoint(GetNode().Position(), _range, GetRandom()))
    {
        co_await Move(*point, ArrivalDistance, ct);
    }
}

Task<> TownWalker::Rest(CancellationToken ct)
{
    // A wave comes in 20 % of rests, and a shiver in 10 % of the others, which is 8 % of all.
    if (const char* const pose = GetRandom().Unit() > 0.8f ? "HappyWave" : GetRandom().Unit() > 0.9f ? "Cold" : nullptr)
    {
        co_await RotateTo(GetNode(), {0, PosingYaw, 0}, 0.3);
        _animator->SetFlag(pose, true);
    }
    co_await Delay(GetRandom().IntInclusive(1, 3));
    ClearPose();
}

void TownWalker::ClearPose()
{
    _animator->SetFlag("HappyWave", false);
    _animator->SetFlag("Cold", false);
}

void TownWalker::Face(Vector3 point)
{
    // The height is dropped so that the villager turns but does not tilt.
    GetNode().SetRotation(LookRotation(WithY(point - GetNode().Position(), 0)));
}
}

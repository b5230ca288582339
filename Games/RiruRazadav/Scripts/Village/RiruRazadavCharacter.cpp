/*
 * Moves a villager in two ways: with his navigation agent where there is walkable ground, and with
 * the tweens in `_move` elsewhere. `StepOut` leads to `Wander`, which searches until the village
 * grants a farm, signs him up there and ends. When the farm lets him go, `LeaveFarm` starts the
 * search again. `_idle` is true just during the search, and `OnUpdate` pays for that time. `Setup`
 * must come first, as the rest depends on `_village`.
 */
#include "Games/RiruRazadav/Scripts/Village/RiruRazadavCharacter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Village/Farm.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Shared/Scripts/Town/TownWalker.h"

#include <cmath>
#include <utility>

namespace Corvalenta::RiruRazadav
{
namespace
{
// How near the navigation surface must be for his agent to take over. From farther away he jumps onto the land instead,
// because the agent would move him there at once.
constexpr float FootingRadius = 0.25f;
}

COMPONENT(RiruRazadavCharacter, Component, _agent, _animator, _range, _shirt, _shirtColors)

void RiruRazadavCharacter::Setup(Village& village)
{
    _village = village;
    // A tween takes him out of his house, so the agent stays off until `FindFooting` finds ground
    // for it.
    _agent->SetEnabled(false);
    const Color color = GetRandom().Pick(_shirtColors);
    for (const Ref<Renderer>& part : _shirt)
    {
        part->SetTint(color);
    }
}

void RiruRazadavCharacter::StepOut(Vector3 nextPos, bool lookAtNextPos)
{
    if (lookAtNextPos)
    {
        Face(nextPos);
    }
    _move = MoveTo(*this, nextPos, 1).Eased(Ease::Linear).OnDone([this] { StartWandering(); });
}

void RiruRazadavCharacter::OnFixedUpdate()
{
    // If his land was erased or built over, give up walking. The next round of `Wander` lets him jump elsewhere.
    if (_agent->IsEnabled() && !_agent->IsOnSurface())
    {
        _agent->SetEnabled(false);
    }
}

void RiruRazadavCharacter::OnUpdate()
{
    const Vector3 velocity = _agent->IsEnabled() ? _agent->Velocity() : Vector3(0);
    // The dot product is the squared speed, so 0.01 means a speed of 0.1. Tweens are checked
    // separately because they do not use the agent's velocity.
    const bool isMoving = glm::dot(velocity, velocity) > 0.01f || _move.IsActive();
    if (std::exchange(_moving, isMoving) != isMoving)
    {
        _animator->SetFlag("moving", isMoving);
    }
    if (!_idle)
    {
        return;
    }
    // The time is not reset when he finds a farm, so what is left over from one search counts
    // towards the reward in the next.
    _idleTime += DeltaTime();
    if (_idleTime >= _village->Settings().VillagerIdleRewardTime)
    {
        _idleTime = 0;
        _village->GetEngine().AddCoinFromIdleVillager(GetNode().Position());
    }
}

void RiruRazadavCharacter::StartWandering()
{
    // End the previous round first, or two routines would steer him and ask for farms at the same
    // time.
    _wandering.Stop();
    _wandering = StartRoutine([this](CancellationToken ct) { return Wander(std::move(ct)); });
}

Task<> RiruRazadavCharacter::Wander(CancellationToken ct)
{
    _idle = true;
    // He may come straight from a field, with the animation still on.
    StopHarvestAnimation();
    co_await Delay(0.5);
    while (!_myFarm)
    {
        // The ground is tested anew in each round, because land can vanish or appear during the
        // two seconds between them.
        if (FindFooting())
        {
            GoToFarmland();
        }
        else
        {
            GetAshore();
        }
        co_await Delay(2);
        // Asked only after the wait, so that the request uses the place he has reached. Without a
        // farm the loop goes round again.
        _myFarm = _village->RequestFarm(GetNode().Position());
    }
    _idle = false;
    if (FindFooting())
    {
        _agent->SetDestination(_myFarm->GetModelPosition());
    }
    StartHarvestAnimation();
    _myFarm->StartHarvesting(*this);
    co_await Delay(1); // until he stands in the middle of the field
    _agent->ClearPath();
}

bool RiruRazadavCharacter::FindFooting()
{
    const Vector3 feet = GetNode().Position();
    // Land 0.2 away switches the agent on, and land 1 away leaves it off. `Warp` is tried only
    // with the agent on, and he has footing only if both succeed.
    _agent->SetEnabled(NearestWalkablePoint(feet, FootingRadius).has_value());
    return _agent->IsEnabled() && _agent->Warp(feet);
}

void RiruRazadavCharacter::GoToFarmland()
{
    if (const Block* const land = _village->GetClosestFarmableBlock(GetNode().Position()))
    {
        const Vector3Int cell = land->Coordinates();
        LogInfo("Going to farmable block at ({}, {}, {})", cell.x, cell.y, cell.z);
        _agent->SetDestination(land->Top());
    }
    else
    {
        GoToRandomPoint();
    }
}

void RiruRazadavCharacter::GoToRandomPoint()
{
    // If no point is found he gets no new destination, and the next round of `Wander` tries again.
    if (const auto point = Shared::FindRandomWalkablePoint(GetNode().Position(), _range, GetRandom()))
    {
        _agent->SetDestination(*point);
    }
}

void RiruRazadavCharacter::GetAshore()
{
    const Vector3 feet = GetNode().Position();
    if (const Block* const land = _village->GetClosestWalkableBlock(feet))
    {
        Face(land->Top());
        // The jump ends well within the two seconds of a round. Looking for footing on landing
        // lets the agent take over at once instead of in the next round.
        _move = JumpTo(*this, land->Top(), /*height=*/2, 0.7).OnDone([this] { FindFooting(); });
    }
    else if (std::abs(feet.y - WadingHeight) > 0.01f)
    {
        _move = MoveYTo(*this, WadingHeight, 0.5);
    }
    else
    {
        // Turn the villager, as if he looked for land: his arms and legs are animated only while he moves.
        _move = RotateBy(*this, {0, 70, 0}, 1.2);
    }
}

void RiruRazadavCharacter::LeaveFarm()
{
    // This must come before the restart: `Wander` searches only while `_myFarm` is empty, and
    // would otherwise send him back to the old farm.
    _myFarm = nullptr;
    StartWandering();
}

void RiruRazadavCharacter::StayOnSpot(Vector3 spot)
{
    // Stop the routine and the agent's path, so that nothing else steers him while the tween
    // brings him to the spot.
    _wandering.Stop();
    _agent->ClearPath();
    _move = MoveTo(*this, spot, 1);
}

void RiruRazadavCharacter::StartHarvestAnimation()
{
    _animator->SetFlag("harvesting", true);
}

void RiruRazadavCharacter::StopHarvestAnimation()
{
    _animator->SetFlag("harvesting", false);
}

void RiruRazadavCharacter::RemoveCharacter()
{
    if (_myFarm)
    {
        // The farm has to drop him while he still exists, or it would go on counting him as a
        // worker. If he was the last one, the farm goes too.
        _myFarm->RemoveCharacter(*this);
    }
    Destroy(GetNode());
}

void RiruRazadavCharacter::Face(Vector3 point)
{
    // Leaving out the difference in height makes him turn about the vertical axis only, so he does
    // not tilt towards higher or lower land.
    GetNode().SetRotation(LookRotation(WithY(point - GetNode().Position(), 0)));
}
}

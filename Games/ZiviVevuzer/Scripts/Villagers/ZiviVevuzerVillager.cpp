/*
 * Moves one villager between strolling, harvesting and staying in a building, each as a coroutine
 * that is started and not awaited. `_cts` covers his stroll or job, while the way out of a door
 * has a source of its own, so a new job doesn't break it off. `_isAtWork` keeps that way out from
 * starting a stroll on top of the job. After a harvest he reports back to the pool himself, but
 * after leaving a building he doesn't.
 */
#include "Games/ZiviVevuzer/Scripts/Villagers/ZiviVevuzerVillager.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Shared/Scripts/Town/TownWalker.h"

#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr float StrollSpeed = 1;
constexpr float Reach = 1.26f;           // distance from which a villager can strike
constexpr double StrokeSeconds = 0.5;    // as long as the animation "Work"
constexpr float EmptyHandedShare = 0.4f; // of all villagers

// Half a unit below the node's position, so a node at height 2 gives 1.5.
Vector3 FloorOf(const Component& thing)
{
    return thing.GetNode().Position() - Axis::Up * 0.5f;
}

// The new source is put in place before the old one is cancelled, so whatever the cancelling sets
// off already finds the new one.
CancellationToken Renew(CancellationSource& source)
{
    std::exchange(source, {}).Cancel();
    return source.Token();
}
}

COMPONENT(ZiviVevuzerVillager, Component, _walker, _props, _taskSpeed)

void ZiviVevuzerVillager::Setup(ZiviVevuzerEngine& engine)
{
    _engine = engine;
    // `HurryTo` waits for the agent to be on a surface, so a job that comes early is held back
    // while the agent is off.
    _walker->Agent().SetEnabled(false);
    for (const Ref<Node>& prop : _props)
    {
        prop->SetActive(false);
    }
    if (!_props.empty() && GetRandom().Unit() > EmptyHandedShare)
    {
        GetRandom().Pick(_props)->SetActive(true);
    }
}

void ZiviVevuzerVillager::StepOut(Vector3 nextPos, bool lookAtNextPos)
{
    // Step out onto walkable ground. Otherwise the agent would jerk him there when it is enabled.
    BeBorn(NearestWalkablePoint(nextPos, 1).value_or(nextPos), lookAtNextPos, Renew(_arrival)).Forget();
}

Task<> ZiviVevuzerVillager::BeBorn(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct)
{
    co_await _walker->StepOut(nextPos, lookAtNextPos, ct);
    // A job may have come while he was stepping out. `BeginWork` leaves `_arrival` alone, so this
    // line is still reached, and a stroll would then cancel the job.
    if (!_isAtWork)
    {
        StartBaseLoop();
        // Use the token of his current task: once he works inside a building he is off the ground too, and must not be
        // removed for it.
        LeaveIfOffNavmesh(_cts.Token()).Forget();
    }
}

Task<> ZiviVevuzerVillager::LeaveIfOffNavmesh(CancellationToken ct)
{
    if (!co_await _walker->CheckIfOnNavmesh(ct))
    {
        _engine->Villagers().RemoveVillager(*this);
    }
}

void ZiviVevuzerVillager::StartBaseLoop()
{
    if (!_isAtWork)
    {
        Stroll(Renew(_cts)).Forget();
    }
}

Task<> ZiviVevuzerVillager::Stroll(CancellationToken ct)
{
    co_await Delay(0.4);
    _walker->Agent().SetSpeed(StrollSpeed);
    while (true)
    {
        co_await _walker->GoToRandomPoint(ct);
        co_await _walker->Rest(ct);
    }
}

CancellationToken ZiviVevuzerVillager::BeginWork()
{
    // The old task is cancelled first. It must not drive him any more when the poses are cleared.
    const CancellationToken token = Renew(_cts);
    CancelAnimations();
    _isAtWork = true;
    return token;
}

Task<> ZiviVevuzerVillager::HurryTo(Ref<Component> place, float stoppingDistance, CancellationToken ct)
{
    NavigationAgent& agent = _walker->Agent();
    co_await WaitUntil([&agent] { return agent.IsOnSurface(); });
    agent.ClearPath();
    // `Stroll` sets its own speed on the same agent, so the job's speed has to be set each time.
    agent.SetSpeed(_taskSpeed);
    if (place)
    {
        co_await _walker->Move(FloorOf(*place), stoppingDistance, ct);
    }
}

void ZiviVevuzerVillager::HarvestResource(IdleBuildlerHarvestable& resource)
{
    Harvest(resource, BeginWork()).Forget();
}

Task<> ZiviVevuzerVillager::Harvest(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct)
{
    co_await HurryTo(resource, 0.6f, ct);
    // The walk may end short of a resource that stands higher or off the walkable ground. At a
    // distance of 1.2 he strikes from where he is, at 1.5 he jumps to it first.
    if (resource && glm::distance(GetNode().Position(), resource->GetNode().Position()) > Reach)
    {
        co_await _walker->Jump(FloorOf(*resource), ct);
    }
    if (resource)
    {
        co_await Strike(resource, ct);
    }
    // The flag must be cleared before `StartBaseLoop`, which does nothing while it is set.
    // Reporting to the pool comes in between: if that brings him a new job at once, the flag is
    // set again and no stroll replaces the job.
    _isAtWork = false;
    _engine->Villagers().AddAvailableVillager(*this);
    StartBaseLoop();
}

// The resource must exist on entry. It can vanish during each wait, so it is checked again after
// every one.
Task<> ZiviVevuzerVillager::Strike(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct)
{
    _walker->Face(resource->GetNode().Position());
    while (resource && !resource->Harvested())
    {
        SetHarvestingAnimation(false);
        co_await WaitUntil([&resource] { return !resource || !resource->Busy(); });
        SetHarvestingAnimation(true);
        co_await Delay(StrokeSeconds);
        if (resource)
        {
            resource->Harvest(GetNode(), 1);
        }
    }
    SetHarvestingAnimation(false);
}

void ZiviVevuzerVillager::GotoAssignedBuilding(ZiviVevuzerBlock& block, bool remainVisible)
{
    Enter(block, remainVisible, BeginWork()).Forget();
}

Task<> ZiviVevuzerVillager::Enter(Ref<ZiviVevuzerBlock> block, bool remainVisible, CancellationToken ct)
{
    co_await HurryTo(block, 1, ct);
    _walker->Agent().SetEnabled(false);
    GetNode().SetParent(&block->Production()->GetVillagerParent());
    // Reset the scale, because moving him below a building that is pulsing has changed it.
    _growth.Kill();
    GetNode().SetLocalScale(1);
    _engine->Play(_engine->Sounds().Hop, 0.6f);
    // He lands after 0.5 seconds, and the building is squashed shortly before. If he is to vanish,
    // shrinking runs from 0.35 to 0.85, so the hop ends only then.
    Sequence hop(*this);
    hop.Append(LocalJumpTo(GetNode(), Vector3(0), 1, 0.5))
        .InsertCall(0.3, [block] { block->Squash(); })
        .Insert(0.35, remainVisible ? LocalRotateTo(GetNode(), Vector3(0), 0.2) : ScaleTo(GetNode(), 0, 0.5));
    co_await hop;
}

void ZiviVevuzerVillager::LeaveAssignedBuilding()
{
    // Stops `Enter` if he is still on his way in. The flag is cleared before `JumpOut`, or he
    // would stand still after landing.
    Renew(_cts);
    _isAtWork = false;
    JumpOut(Renew(_arrival)).Forget();
}

Task<> ZiviVevuzerVillager::JumpOut(CancellationToken ct)
{
    CancelAnimations();
    _walker->Agent().SetEnabled(false);
    GetNode().SetParent(&_engine->Villagers().GetNode());
    _growth = ScaleTo(GetNode(), 1, 0.5).Eased(Ease::OutBack);
    if (const auto* const space = _engine->Ground().GetNearestEmptyGroundSpace(GetNode().Position(), 4))
    {
        _engine->Play(_engine->Sounds().Hop, 0.6f);
        co_await JumpTo(GetNode(), space->FloorPosition(), 1, 0.5);
    }
    else
    {
        // If there is no free space near, put him on the floor right here. From a roof he would never get down.
        GetNode().SetPosition(WithY(GetNode().Position(), TownBlocks::FloorHeight));
    }
    // Only after the landing, since an active agent would pull against the jump. This also
    // releases a job that is waiting in `HurryTo`.
    _walker->Agent().SetEnabled(true);
    StartBaseLoop();
}

void ZiviVevuzerVillager::SetHarvestingAnimation(bool show)
{
    _walker->GetAnimator().SetFlag("Harvesting", show);
}

void ZiviVevuzerVillager::CancelAnimations()
{
    _walker->ClearPose();
    _walker->GetAnimator().SetFlag("Moving", false);
    SetHarvestingAnimation(false);
}
}

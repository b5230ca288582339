/*
 * Drives units that fight for the player's side or against it. A routine looks for a target once a
 * second and sends the unit running there. The frame update acts only once the unit has arrived:
 * it attacks, returns to the player or goes idle, and keeps a timer for the next stroll. `Attack`
 * deals a blow and drops targets that are dead or out of reach, which frees the search to find
 * another.
 */
#include "Legacy/Scripts/Units/NPC.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Legacy/Scripts/Hexa/Harvestable.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Units/Entity.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::Legacy
{
COMPONENT(NPC, Unit, _maxDistanceFromPlayer, _harvestableDiscoverDistance)

namespace
{
constexpr double SecondsBetweenLooks = 1;
constexpr float NearTarget = 2;
constexpr float NearPlayer = 2;
constexpr bool Walking = false;
constexpr bool Running = true;
constexpr bool StopAttacking = true;
}

void NPC::OnEnabled()
{
    StartRoutine([this](CancellationToken ct) { return LookForTargets(std::move(ct)); });
}

Vector3 NPC::RandomPointNear(Vector3 middle, float radius) const
{
    // The circle's y becomes the world's z, so the point keeps the height of `middle`.
    const Vector2 way = GetRandom().InCircle() * radius;
    return middle + Vector3(way.x, 0, way.y);
}

// ---- Targets ----

Task<> NPC::LookForTargets(CancellationToken ct)
{
    while (true)
    {
        co_await Delay(SecondsBetweenLooks);
        CheckForTargets();
    }
}

void NPC::CheckForTargets()
{
    // A unit keeps its target until something clears it, even if a nearer one turns up.
    if (_target || IsDead())
    {
        return;
    }
    // Companions search around the player, so what they find is near the player even when they
    // have strayed.
    const Vector3 eye = _type == Type::Companion ? PlayerPosition() : GetNode().Position();
    std::vector<Entity*> harvests; // things to harvest, for the case that there is nobody to fight
    for (const QueryHit& hit :
         Physics::Current().OverlapSphere(eye, _harvestableDiscoverDistance, {.IncludesTriggers = true}))
    {
        // Only trigger colliders count, so an entity must have one on its own node to be noticed.
        Entity* entity = hit.GetCollider().IsTrigger() ? hit.GetNode().Get<Entity>() : nullptr;
        if (!entity || entity->IsDead())
        {
            continue;
        }
        // The first reachable opponent ends the search, so a fight takes precedence over anything
        // to harvest.
        if (IsPrey(*entity) && CanReach(*entity))
        {
            Target(*entity);
            return;
        }
        if (_type == Type::Companion && entity->Get<Hexa::Harvestable>())
        {
            harvests.push_back(entity);
        }
    }
    // Hits are sorted by distance, and the farthest thing is harvested first.
    const auto harvest = std::ranges::find_if(harvests.rbegin(), harvests.rend(),
                                              [this](const Entity* thing) { return CanReach(*thing); });
    if (harvest != harvests.rend())
    {
        Target(**harvest);
    }
}

bool NPC::CanReach(const Entity& entity) const
{
    const Vector3 place = entity.GetNode().Position();
    // Something already within attack distance needs no path, which also saves the search for one.
    return glm::distance(place, GetNode().Position()) < _attackDistance || HasCompletePath(GetNode().Position(), place);
}

bool NPC::IsPrey(const Entity& entity) const
{
    const auto* other = dynamic_cast<const NPC*>(&entity);
    // Units of another type are prey. Among entities that are not an `NPC`, only the player is,
    // and only for enemies.
    return other ? other->_type != _type : _type == Type::Enemy && &entity == Hexa::Player::Instance();
}

void NPC::Target(Entity& newTarget)
{
    _target = newTarget;
    MoveToTarget(newTarget.GetNode().Position(), Running, DefaultStoppingDistance);
}

void NPC::Attack()
{
    const auto isInReach = [this]
    { return glm::distance(_target->GetNode().Position(), GetNode().Position()) < _attackDistance; };
    // The target may have died or moved away since the attack began. The null test must come
    // first, because `isInReach` uses the target.
    if (_target && !_target->IsDead() && isInReach())
    {
        _target->TakeDamage(_attackPower, &GetNode());
        EndBlow();
    }
    else
    {
        _target = nullptr;
        AnimIdle(StopAttacking);
    }
    // The blow may have killed the target. Clearing it lets `CheckForTargets` search again.
    if (_target && _target->IsDead())
    {
        _target = nullptr;
    }
}

// ---- Ways ----

void NPC::MoveToTarget(Vector3 target, bool run, float stoppingDistance)
{
    // A stroll that is still waiting must not replace this order later.
    _wandering.Stop();
    Unit::MoveToTarget(target, run, stoppingDistance);
}

void NPC::OnUpdate()
{
    const bool isAtTarget = _target && glm::distance(_target->GetNode().Position(), GetNode().Position()) < NearTarget;
    if (!HasArrived(isAtTarget))
    {
        return;
    }
    if (_agent->HasPath())
    {
        _agent->ClearPath(); // not without a path: units that have arrived drift apart until they get another order
    }
    DecideWhatNext();
    // This point is reached in every frame in which the unit has arrived, so the test keeps it to
    // one timer at a time.
    if (!_wandering.IsRunning())
    {
        _wandering = StartRoutine([this](CancellationToken ct) { return Wander(std::move(ct)); });
    }
}

void NPC::DecideWhatNext()
{
    const Vector3 home = PlayerPosition();
    // Distance comes first: a companion too far from the player gives up even a fight and walks
    // back to within 2 units of it.
    if (_type == Type::Companion && glm::distance(home, GetNode().Position()) > _maxDistanceFromPlayer)
    {
        _target = nullptr;
        MoveToTarget(RandomPointNear(home, NearPlayer), Walking, DefaultStoppingDistance);
    }
    else if (_target)
    {
        AnimAttack();
        FaceTarget(_target->GetNode().Position());
    }
    else if (HasJustStopped())
    {
        _moving = false;
        AnimIdle(StopAttacking);
    }
}

Task<> NPC::Wander(CancellationToken ct)
{
    // Waits a whole number of seconds from 1 to 5, so units do not all set off together.
    co_await Delay(GetRandom().IntInclusive(1, 5));
    // Tested after the wait, as the unit may have received a path or a target, or died, in the
    // meantime.
    if (!_agent->HasPath() && !_target && !IsDead())
    {
        MoveToTarget(RandomPointNear(PlayerPosition(), _wanderRadius), Walking, WanderStoppingDistance);
    }
}

}
